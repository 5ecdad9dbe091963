/*
 * Carries a note's timing, pitch and velocity as immutable data.
 */
namespace Vell.SoundRenderer;

/// <summary>
/// Events with equal values are equal, even where both hold NaN.
/// </summary>
public sealed record Event(double Start, double Length, double Midi, float Velocity, double From);
