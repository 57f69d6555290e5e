/*
 * Shows personas as cards and as list rows, then the vibe card and the radar chart, from shared
 * samples. The cards and rows share one edit modal, so Edit on any of them sets the same flag and
 * opens it for SAM.
 */
import { useState } from 'react';

import { GhostedRadarChart } from '@/personas/GhostedRadarChart';
import { PersonaCard } from '@/personas/PersonaCard';
import { PersonaEditModal } from '@/personas/PersonaEditModal';
import { PersonaListItem } from '@/personas/PersonaListItem';
import { ONE_CALCULATING, PERSONALITY, SAM } from '@/personas/samples';
import { ShareableVibeCard } from '@/personas/ShareableVibeCard';

import { Section, Specimen } from './Section';

const nothing = () => {};

export function PersonaSection() {
  const [isEditing, setEditing] = useState(false);
  // Serves as onClose and as onSave. Being async it returns a promise that a caller can await, and
  // the edited values are not kept, so SAM reads the same afterwards.
  const close = async () => setEditing(false);
  const actions = { onEdit: () => setEditing(true), onDelete: nothing };
  // Adds what only the cards need to the handlers they share with the rows.
  const card = { ...actions, persona: SAM, onActivate: nothing, onMakeDefault: nothing };
  return (
    <Section title="Personas">
      <Specimen label="PersonaCard and PersonaListItem: Edit opens PersonaEditModal">
        <PersonaCard {...card} isActive isDefault />
        <PersonaCard {...card} isActive={false} isDefault={false} />
        <PersonaListItem {...actions} persona={SAM} onSwitch={nothing} />
        <PersonaListItem {...actions} persona={{ ...SAM, bio: '' }} onSwitch={nothing} />
      </Specimen>
      <Specimen label="ShareableVibeCard" style={{ alignItems: 'center' }}>
        <ShareableVibeCard archetype={PERSONALITY.archetype} traits={PERSONALITY.traits} />
      </Specimen>
      <Specimen label="GhostedRadarChart">
        <GhostedRadarChart traits={ONE_CALCULATING} />
      </Specimen>
      <PersonaEditModal visible={isEditing} persona={SAM} onClose={close} onSave={close} />
    </Section>
  );
}
