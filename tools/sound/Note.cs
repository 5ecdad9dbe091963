namespace Vell.SoundRenderer;

/// <summary>A note for an instrument to play.</summary>
/// <param name="Midi">The MIDI number of its pitch. It can have a fraction.</param>
/// <param name="Velocity">How hard the note is struck: 1 is loud, 0 is silent.</param>
/// <param name="GlideFrom">The pitch of the previous note, from which a glide starts. NaN if there is none.</param>
public readonly record struct Note(double Midi, double Seconds, float Velocity = 1, double GlideFrom = double.NaN);
