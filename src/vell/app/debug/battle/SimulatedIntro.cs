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

    /// <summary>Lets the player's first alien enter. In the game, a human figure transforms into it.</summary>
    public IEnumerator RunAlienSwap()
    {
        fighters.StartActiveCharacter(Side.Left);
        // Also sets up the abilities of the player's first alien.
        yield return fighters.ChangeActiveForSide(Side.Left, 0, queued: false);
    }
}
