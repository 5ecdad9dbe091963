using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.WorldMap;

namespace Vell.Game.Battle;

// The outro: the hero returns, and the camera follows.
public sealed partial class VellIntroManager
{
    /// <summary>By which share of the difference a target's radius approaches that of its fighter in each frame.</summary>
    const float RadiusFollowing = .2f;

    /// <summary>The weight at which a camera target no longer counts.</summary>
    const float NoWeight = .0001f;

    /// <summary>How much weight a camera target loses in a second.</summary>
    const float PanToPlayerSpeed = 5, PanToOpponentSpeed = 2;

    /// <summary>For how many seconds the hero is shown after the animation.</summary>
    const float VictoryTime = 2, DefeatTime = .8f;
    const string QuietReturn = "Templates/Effects/QuietReturn";

    public IEnumerator RunOutro(EncounterOutcome outcome)
    {
        int figureIndex = characterBattleManager.GetCharacterInfoForIndex(Side.Left, characterBattleManager.LeftIndex).IntroIndex;
        updateLeftRadius = updateRightRadius = false;
        var fighter = characterBattleManager.GetActiveForSide(Side.Left)!;
        yield return fighter.ReturnToNeutral(animationSpeed: 1, movementSpeed: 0, new Deferred());
        var character = characterLeftIntro[figureIndex];
        character.Transform.Position = fighter.Transform.Position;

        bool hasWon = outcome == EncounterOutcome.win && !overrideVellWinAnimation.AnyLensesExist();
        if (!hasWon) yield return characterBattleManager.GetActiveForSide(Side.Right)!.Win();
        // Only winners return with a light effect.
        if (hasWon) introEffects.StartLeftIntro();
        (PlayerTarget.Transform, PlayerTarget.Weight) = (character.Transform, 1);
        combatCameraManager.SetCamera(VellCombatCameraManager.CameraType.Outro);
        yield return PanToPlayer();

        characterBattleManager.EndActiveCharacter(Side.Left);
        character.Object.SetActive(true);
        effects.Show(hasWon ? effectSwapTemplates[figureIndex] : World.Resources.Load<SceneObject>(QuietReturn), character.Transform.Position);
        // The music continues on the result screen.
        if (hasWon) matchSoundManager.PlayVictoryMusic();
        else matchSoundManager.PlayDefeatMusic();
        yield return RunUntilTapped(PlayResult(character, hasWon));
    }

    public IEnumerator PanToPlayer()
    {
        float time = 0;
        do
        {
            EnemyTarget.Weight = 1 - Math.Clamp(time, 0, 1);
            PlayerTarget.Radius = EnemyTarget.Radius = 1;
            time += PanToPlayerSpeed * World.Time.Delta;
            yield return null;
        }
        while (EnemyTarget.Weight >= NoWeight);
    }

    public IEnumerator PanToOpponent()
    {
        float time = 0;
        do
        {
            PlayerTarget.Weight = 1 - Math.Clamp(time, 0, 1);
            time += PanToOpponentSpeed * World.Time.Delta;
            yield return null;
        }
        while (PlayerTarget.Weight >= NoWeight);
    }

    static IEnumerator PlayResult(VellCharacterIntroController character, bool hasWon)
    {
        yield return hasWon ? character.PlayWin() : character.PlayLose();
        yield return new WaitSeconds(hasWon ? VictoryTime : DefeatTime);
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
        for (updateRightRadius = true; updateRightRadius; Follow(Side.Right, EnemyTarget, radiusBase)) yield return null;
    }

    IEnumerator FollowLeftRadius()
    {
        for (updateLeftRadius = true; updateLeftRadius; Follow(Side.Left, PlayerTarget, extraRadius: 0)) yield return null;
    }

    void Follow(Side side, CameraTargetGroup.Target target, float extraRadius)
    {
        if (characterBattleManager.GetActiveForSide(side) is { BattleArtInfo.CameraRadiusIsDynamic: true } fighter)
            target.Radius += RadiusFollowing * (extraRadius + fighter.CameraRadius - target.Radius);
    }
}
