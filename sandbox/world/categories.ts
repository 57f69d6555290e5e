/** The categories in the order Explore shows them, each with the colours of its portraits. */
export const CATEGORIES = [
  { key: 'slow-burn', label: 'Slow Burn', colors: ['#ffb199', '#ff6b6b'] },
  { key: 'enemies-to-lovers', label: 'Enemies to Lovers', colors: ['#f5a08c', '#b03a2e'] },
  { key: 'sunshine', label: 'Sunshine', colors: ['#ffe9a8', '#f7b733'] },
  { key: 'brooding-loner', label: 'Brooding Loner', colors: ['#a9b8c6', '#4a6076'] },
  { key: 'protector', label: 'Protector', colors: ['#b9def5', '#2980b9'] },
  { key: 'dark-intense', label: 'Dark & Intense', colors: ['#b98fd0', '#5b2c6f'] },
  { key: 'mysterious', label: 'Mysterious', colors: ['#c7bde0', '#5c4d8a'] },
  { key: 'chaotic-energy', label: 'Chaotic Energy', colors: ['#ffd08a', '#e74c3c'] },
  { key: 'flirt', label: 'Flirt', colors: ['#ffc1d6', '#e91e63'] },
  { key: 'romantic', label: 'Romantic', colors: ['#ffdbe0', '#f0788c'] },
  { key: 'playful', label: 'Playful', colors: ['#bfe6ff', '#3498db'] },
  { key: 'fantasy', label: 'Fantasy', colors: ['#d9c2ec', '#7d4fa3'] },
  { key: 'k-drama', label: 'K-Drama', colors: ['#fde0ea', '#e58aa8'] },
  { key: 'athlete', label: 'Athlete', colors: ['#c4ecd1', '#27ae60'] },
  { key: 'active-duty', label: 'First Responder/Military', colors: ['#b7c6ee', '#34509f'] },
  { key: 'high-society', label: 'High Society', colors: ['#f1e2a9', '#b7950b'] },
  { key: 'rebel', label: 'Bad Boy/Girl', colors: ['#c9c4c4', '#4b4547'] },
] as const;

export type CategoryKey = (typeof CATEGORIES)[number]['key'];

export const category = (key: CategoryKey) => CATEGORIES.find((entry) => entry.key === key)!;
