using System.Collections;
using Vell.Game.Battle;
using Vell.Game.WorldMap;

namespace Vell.App.Debug;

/// <summary>An intro in which the first aliens enter at once. Unlike <see cref="SimulatedIntro"/>, it sets up no abilities: a duel starts them itself.</summary>
sealed class DuelIntro(FighterPlacement placement, IEncounterInstance encounter, VellCharacterBattleManager fighters) : IBattleIntro
{
    public void SetupCharacterAssets()
    {
        placement.PlaceTeam(encounter.LeftTeam, Side.Left);
        placement.PlaceTeam(encounter.RightTeam, Side.Right);
    }

    public IEnumerator RunIntro()
    {
        fighters.StartActiveCharacter(Side.Right);
        yield break;
    }

    public IEnumerator RunAlienSwap()
    {
        fighters.StartActiveCharacter(Side.Left);
        yield break;
    }
}
