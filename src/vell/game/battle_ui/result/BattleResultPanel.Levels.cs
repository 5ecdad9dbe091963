using System.Collections;
using Kestra.Vantrel.Util;
using Vell.Game.Dialogue;
using Vell.Game.Profile;
using Vell.Game.Shop;

namespace Vell.Game.BattleUi;

// Aliens that have learned enough rise to the next level right here.
public sealed partial class BattleResultPanel
{
    [Inject] readonly ProfileInterface profileInterface = null!;
    [InjectOptional] readonly VellDialogService? dialogService;

    BattleResultTutorialLens? tutorialLens;
    Routine? panelTutorialRoutine;
    bool hasTorkReadyToLevel, hasDeclined;

    /// <summary>The player is shown how an alien grows, and goes on only with a second tap beside it: the money may be meant for something else.</summary>
    bool IsTeaching => panelTutorialRoutine is { IsRunning: true } && !hasDeclined;

    bool HasRaisedAnAlien => inventory.GetAllAliens().Any(static alien => alien.Progress.Level.Current > 1);

    /// <summary>What of this currency the player has earned but not collected.</summary>
    public int CheckFloatingCurrency(CurrencyType type) => floatingCurrencyRewards.Find(pending => pending.Type == type)?.Amount ?? 0;

    /// <summary>Whether the alien has learned enough for the next level and the player can pay it.</summary>
    /// <param name="showWiggleAnimation">Shows the player what is lacking.</param>
    /// <param name="countFloatingCurrency">True: what isn't collected yet can't be spent.</param>
    public bool VerifyLevelUp(SelectableAlienWrapper alienToCheck, bool showWiggleAnimation, bool countFloatingCurrency)
    {
        if (!alienToCheck.CheckTorkExpMeterFull()) return false;
        int floating = countFloatingCurrency ? CheckFloatingCurrency(CurrencyType.BasicCurrency) : 0;
        bool isAffordable = inventory.GetCurrency(CurrencyType.BasicCurrency) - floating >= alienToCheck.BasicLevelCost.Current;
        if (!isAffordable && showWiggleAnimation) gameHud.InsufficientCurrency(CurrencyType.BasicCurrency);
        return isAffordable;
    }

    public ConfirmResult ConfirmLevelUp(SelectableAlienWrapper alienToLevel)
    {
        if (!VerifyLevelUp(alienToLevel, showWiggleAnimation: true, countFloatingCurrency: true)) return new(false);
        // The total shall run down to what is left.
        if (floatingCurrencyRewards.Find(static pending => pending.Type == CurrencyType.BasicCurrency) is { } coins) coins.Hold(coins.Amount);
        return new(true, profileInterface.PerformAlienLevelUpInCombat(alienToLevel.InstanceID));
    }

    IEnumerator TeachLevelUp(BattleResultTutorialLens lesson)
    {
        if (HasRaisedAnAlien || !activeVisualizers.Exists(static visualizer => visualizer.CheckLevelUpPossible(withFloatingCurrency: false))) yield break;
        var spoken = lesson.PanelAppearDialogue.Length > 0 ? dialogService?.StartDialog(lesson.PanelAppearDialogue, allowEnvironmentBg: true) : null;
        // The speech takes every tap: the hand would point at a button that does nothing yet.
        while (spoken?.HasFinished.IsPending() == true) yield return null;
        bool isDone = false;
        var flags = activeVisualizers.ConvertAll(static _ => new DiscernibleStruct<bool>(false));
        for (int i = 0; i < flags.Count; i++)
        {
            activeVisualizers[i].ConfigureHighlight(flags[i]);
            activeVisualizers[i].onLevelUpSuccess += () => isDone = true;
        }
        while (!isDone)
        {
            int ready = activeVisualizers.FindIndex(static visualizer => visualizer.LevelUpButtonPresent && visualizer.CheckLevelUpPossible(withFloatingCurrency: true));
            for (int i = 0; i < flags.Count; i++) flags[i].UpdateValue(i == ready && !hasDeclined);
            if (hasTorkReadyToLevel != ready >= 0)
            {
                hasTorkReadyToLevel = ready >= 0;
                SetPanelState(State);
            }
            yield return null;
        }
        foreach (var visualizer in activeVisualizers) visualizer.ConfigureHighlight(null);
        // The instruction follows what the panel waits for now.
        panelTutorialRoutine = null;
        SetPanelState(State);
    }
}
