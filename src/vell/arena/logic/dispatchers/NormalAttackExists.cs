namespace Vell.Arena;

/// <summary>Marks logic that belongs to a team with attacks from the board: anywhere else it can't be made.</summary>
public sealed class NormalAttackExists : Component
{
    [Inject] public AttackRhythmSystem AttackRhythmSystem { get; private set; } = null!;
}
