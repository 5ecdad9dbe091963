using Vell.Game.WorldMap;

namespace Vell.Game.Battle;

/// <summary>Deactivates its object if the player has won this battle before. For tutorials that needn't be repeated.</summary>
public sealed class OnlyUntilWon : Component
{
    [Inject] readonly IEncounterInstance encounter = null!;

    protected override void Created()
    {
        if (encounter.HasBeatenBefore) Object.SetActive(false);
    }
}
