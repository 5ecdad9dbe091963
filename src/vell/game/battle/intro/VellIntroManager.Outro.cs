using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.WorldMap;

namespace Vell.Game.Battle;

// The outro: the hero returns, and the camera follows.
public sealed partial class VellIntroManager
{
    const float RadiusFollowing = .2f, Faded = .0001f, OutroTime = 2, DefeatTime = .8f;
    const string QuietReturn = "Templates/Effects/QuietReturn";

    public IEnumerator RunOutro(EncounterOutcome outcome)
    {
        int heroIndex = characterBattleManager.GetCharacterInfoForIndex(Side.Left, characterBattleManager.LeftIndex).IntroIndex;
        updateLeftRadius = updateRightRadius = false;
        var fighter = characterBattleManager.GetActiveForSide(Side.Left)!;
        yield return fighter.ReturnToNeutral(1, 0, new Deferred());
        var character = characterLeftIntro[heroIndex];
        character.Transform.Position = fighter.Transform.Position;

        bool hasWon = outcome == EncounterOutcome.win && !overrideVellWinAnimation.AnyLensesExist();
        if (!hasWon) yield return characterBattleManager.GetActiveForSide(Side.Right)!.Win();
        // Only winners return with a light effect.
        if (hasWon) introEffects.StartLeftIntro();
        (Player.Transform, Player.Weight) = (character.Transform, 1);
        combatCameraManager.SetCamera(VellCombatCameraManager.CameraType.Outro);
        yield return PanToPlayer();

        characterBattleManager.EndActiveCharacter(Side.Left);
        character.Object.SetActive(true);
        effects.Show(hasWon ? effectSwapTemplates[heroIndex] : World.Resources.Load<SceneObject>(QuietReturn), character.Transform.Position);
        // The music continues on the result screen.
        if (hasWon) matchSoundManager.PlayVictoryMusic();
        else matchSoundManager.PlayDefeatMusic();
        yield return RunUntilTapped(Pose(character, hasWon));
    }

    public IEnumerator PanToPlayer()
    {
        float time = 0;
        do
        {
            Enemy.Weight = 1 - Math.Clamp(time, 0, 1);
            Player.Radius = Enemy.Radius = 1;
            time += 5 * World.Time.Delta;
            yield return null;
        }
        while (Enemy.Weight >= Faded);
    }

    public IEnumerator PanToOpponent()
    {
        float time = 0;
        do
        {
            Player.Weight = 1 - Math.Clamp(time, 0, 1);
            time += 2 * World.Time.Delta;
            yield return null;
        }
        while (Player.Weight >= Faded);
    }

    static IEnumerator Pose(VellCharacterIntroController character, bool hasWon)
    {
        yield return hasWon ? character.PlayWin() : character.PlayLose();
        yield return new WaitSeconds(hasWon ? OutroTime : DefeatTime);
    }

    /// <summary>Runs the steps until they end or the player taps. Taps during a pause don't count.</summary>
    IEnumerator RunUntilTapped(IEnumerator steps)
    {
        var routine = StartRoutine(steps);
        while (routine.IsRunning && (World.Time.Scale == 0 || !World.Input.Touches.Exists(static touch => touch.Phase == TouchPhase.Began))) yield return null;
        StopRoutine(routine);
    }

    IEnumerator FollowRightRadius()
    {
        for (updateRightRadius = true; updateRightRadius; Follow(Side.Right, Enemy, radiusBase)) yield return null;
    }

    IEnumerator FollowLeftRadius()
    {
        for (updateLeftRadius = true; updateLeftRadius; Follow(Side.Left, Player, 0)) yield return null;
    }

    void Follow(Side side, CameraTargetGroup.Target target, float extraRadius)
    {
        if (characterBattleManager.GetActiveForSide(side) is { BattleArtInfo.CameraRadiusIsDynamic: true } fighter)
            target.Radius += RadiusFollowing * (extraRadius + fighter.CameraRadius - target.Radius);
    }
}
