namespace Vell.Arena;

/// <summary>Marks logic that needs a team with attacks from the board. Creating it anywhere else fails.</summary>
public sealed class NormalAttackExists : Component
{
    [Inject] public AttackRhythmSystem AttackRhythmSystem { get; private set; } = null!;
}
