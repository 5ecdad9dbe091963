using Vell.Game.WorldMap;

namespace Vell.Game.Battle;

/// <summary>For lessons: who fights a bout again that was won before is spared what hangs on this object.</summary>
public sealed class OnlyUntilWon : Component
{
    [Inject] readonly IEncounterInstance encounter = null!;

    protected override void Created()
    {
        if (encounter.HasBeatenBefore) Object.SetActive(false);
    }
}
