using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.WorldMap;
using Side = Vell.Game.Battle.VellCombatSystem.Side;

namespace Vell.Game.Battle;

/// <summary>Stages what happens before and after the fight.</summary>
public sealed class VellIntroManager : VantrelInitializableBehaviour, IBattleIntro
{
    [Inject] readonly FighterPlacement placement = null!;
    [Inject] readonly IEncounterInstance combatEncounter = null!;
    [Inject] readonly VellCharacterBattleManager characterBattleManager = null!;
    readonly LensManager<Lens> overrideVellWinAnimation = new();

    public void SetupCharacterAssets()
    {
        placement.PlaceTeam(combatEncounter.LeftTeam, Side.Left);
        placement.PlaceTeam(combatEncounter.RightTeam, Side.Right);
    }

    public IEnumerator RunIntro()
    {
        characterBattleManager.StartActiveCharacter(Side.Right);
        yield break;
    }

    public IEnumerator RunAlienSwap()
    {
        characterBattleManager.StartActiveCharacter(Side.Left);
        StartRoutine(characterBattleManager.ChangeActiveForSide(Side.Left, characterBattleManager.LeftIndex, queued: false));
        yield break;
    }

    /// <summary>While the lens is held, the player's hero is shown as the loser whatever the outcome.</summary>
    public Lens RequestOverrideVellWinAnimation() => overrideVellWinAnimation.CreateLens();
}
