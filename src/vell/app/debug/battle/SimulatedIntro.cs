using System.Collections;
using Vell.Game.Battle;
using Vell.Game.WorldMap;

namespace Vell.App.Debug;

/// <summary>An intro in which the first aliens enter at once.</summary>
public sealed class SimulatedIntro(
    FighterPlacement placement, IEncounterInstance encounter, VellCharacterBattleManager fighters) : IBattleIntro
{
    public void SetupCharacterAssets()
    {
        placement.PlaceTeam(encounter.LeftTeam, Side.Left);
        placement.PlaceTeam(encounter.RightTeam, Side.Right);
    }

    public IEnumerator RunIntro()
    {
        fighters.StartActiveCharacter(Side.Right);
        yield return null;
    }

    public IEnumerator RunAlienSwap()
    {
        fighters.StartActiveCharacter(Side.Left);
        yield return fighters.ChangeActiveForSide(Side.Left, 0, queued: false);
    }
}
