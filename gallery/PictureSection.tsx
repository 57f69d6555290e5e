/*
 * Shows the picture components of the gallery side by side, each in a labelled box. Two booleans
 * held by the section, one for the unfolded bio and one for the open viewer, go down as props and
 * come back through callbacks, so the components shown keep neither of them. Most pictures are SVG
 * drawings made in code and passed as data URIs, which lets them appear without a server. The list
 * for the viewer is built once, when the module loads, and that step reads the page's address, so
 * the module needs a browser-like `location`.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ExpandableBio } from '@/ui/ExpandableBio';
import { GradientButton } from '@/ui/GradientButton';
import { GradientOverlay } from '@/ui/GradientOverlay';
import { ImageViewerModal } from '@/ui/ImageViewerModal';
import { OptimizedImage } from '@/ui/OptimizedImage';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { row, Section, Specimen } from './Section';

const BIO =
  'Keeps bees on a rooftop, reads the last page first and thinks that rain is the best reason to ' +
  'stay out. Will race you up any staircase, lose on purpose, and deny it for years. Looking for ' +
  'somebody to taste the honey, to name the queens, and to laugh at the neighbours with.';

export function PictureSection() {
  const { colors } = useTheme();
  const [expanded, setExpanded] = useState(false);
  const [viewing, setViewing] = useState(false);
  // One element serves two cases below: a source of null, and a data URI whose content cannot be
  // decoded as a PNG.
  const missing = <Ionicons name="person" size={40} color={colors.text.tertiary} />;

  return (
    <Section title="Pictures">
      <Specimen label="GradientOverlay, ExpandableBio" style={styles.card}>
        <OptimizedImage source={portrait('#FF8FA3', '#5838fa')} style={StyleSheet.absoluteFill} />
        <GradientOverlay opacity={0.97} />
        <View style={styles.cardText}>
          <Text style={[TYPOGRAPHY.headline, { color: colors.white }]}>Mara, 27</Text>
          <ExpandableBio bio={BIO} expanded={expanded} onToggle={() => setExpanded(!expanded)} />
        </View>
      </Specimen>
      <Specimen label="OptimizedImage: loaded, no source, failed" style={row}>
        <OptimizedImage source={portrait('#4A90E2', '#1ABC9C')} style={styles.avatar} />
        <OptimizedImage source={null} fallback={missing} />
        <OptimizedImage source="data:image/png;base64,broken" fallback={missing} />
      </Specimen>
      <Specimen label="ExpandableBio, short, in the theme's colour">
        <ExpandableBio
          bio="Bakes at night."
          expanded={false}
          onToggle={() => {}}
          textColor={colors.text.secondary}
        />
      </Specimen>
      <Specimen label="ImageViewerModal">
        <GradientButton title="Open the viewer" onPress={() => setViewing(true)} />
        <ImageViewerModal
          visible={viewing}
          images={PHOTOS}
          initialIndex={0}
          onClose={() => setViewing(false)}
          onUnlock={async () => {}}
          onDelete={async () => {}}
        />
      </Specimen>
    </Section>
  );
}

/**
 * The drawing keeps its 300 by 400 view box whatever the height, and `slice` scales it until it
 * covers the 600-wide picture, cropping the rest evenly. At 800 the scale is 2 and nothing is
 * lost. At 400 the scale is still 2, so 200 pixels go from the top and 200 from the bottom,
 * leaving the middle half of the drawing. Both colours are put into the markup as they are, so
 * they must be valid attribute text.
 */
export function portrait(sky: string, coat: string, height = 800): string {
  const drawing = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 300 400" width="600" height="${height}"
    preserveAspectRatio="xMidYMid slice">
    <rect width="300" height="400" fill="${sky}"/><circle cx="230" cy="80" r="40" fill="#FFD700"/>
    <path d="M40 400c0-110 60-140 110-140s110 30 110 140z" fill="${coat}"/>
    <path d="M85 190c0-130 130-130 130 0v70H85z" fill="#34252F"/>
    <ellipse cx="150" cy="190" rx="48" ry="60" fill="#E8B796"/></svg>`;
  // The encoding is required, because a bare `#` from a colour would start the URI's fragment and
  // cut the drawing off there.
  return `data:image/svg+xml,${encodeURIComponent(drawing)}`;
}

/** The viewer saves and shares only what lies on a server. */
const online = new URL(
  require('@assets/illustrations/empty-states/no-cards.png').uri,
  globalThis.location.href,
).href;

/**
 * The photo is spread last, so what an entry sets replaces the shared defaults: the third one
 * stays locked although `is_unlocked` is true below. Ids are the positions as text, "0" to "3", so
 * they shift when an entry is inserted.
 */
const PHOTOS = [
  { url: portrait('#FF8FA3', '#5838fa'), caption: 'On the roof, with the second queen' },
  { url: portrait('#4A90E2', '#1ABC9C') },
  { url: portrait('#F1C40F', '#C0392B'), is_unlocked: false },
  { url: online },
].map((photo, index) => ({
  image_id: String(index),
  image_type: 'chat',
  is_unlocked: true,
  requires_gem_unlock: true,
  gem_cost: 20,
  unlock_level: null,
  ...photo,
}));

/**
 * The card sets its own height because its picture is absolutely positioned and adds none. Its
 * zero padding overrides that of the specimen's box, and `flex-end` puts the name and bio at the
 * bottom, over the picture.
 */
const styles = StyleSheet.create({
  card: { height: 480, padding: 0, justifyContent: 'flex-end' },
  cardText: { padding: SPACING.lg, gap: SPACING.sm },
  avatar: { width: 64, height: 64, borderRadius: BORDER_RADIUS.round },
});
