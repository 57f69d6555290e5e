/** A photo of the full-screen viewer. */
export interface ViewerImage {
  image_id: string;
  url: string;
  /** "chat" marks a photo of the chat, the only kind that can be deleted. */
  image_type?: string;
  is_unlocked: boolean;
  /** A locked image opens for gems, or else at a relationship level. */
  requires_gem_unlock: boolean;
  gem_cost: number | null;
  unlock_level: number | null;
  caption?: string | null;
}
