using System.Collections;
using Kestra.Vantrel.Util;
using Vell.Game.Dialogue;
using Vell.Game.Profile;
using Vell.Game.Shop;

namespace Vell.Game.BattleUi;

// The player can level up aliens on the result panel if they have enough experience.
public sealed partial class BattleResultPanel
{
    [Inject] readonly ProfileInterface profileInterface = null!;
    [InjectOptional] readonly VellDialogService? dialogService;

    BattleResultTutorialLens? tutorialLens;
    Routine? panelTutorialRoutine;
    bool hasTorkReadyToLevel, hasDeclined;

    /// <summary>
    /// Whether the panel teaches how to level up an alien. A tap beside the button declines, and only a second one leaves: the player may want
    /// the coins for something else.
    /// </summary>
    bool IsTeaching => panelTutorialRoutine is { IsRunning: true } && !hasDeclined;

    bool HasLeveledUpAnyAlien => inventory.GetAllAliens().Any(static alien => alien.Progress.Level.Current > 1);

    /// <summary>Returns how much of this currency the player has earned but not collected.</summary>
    public int CheckFloatingCurrency(CurrencyType type) => floatingCurrencyRewards.Find(pending => pending.Type == type)?.Amount ?? 0;

    /// <summary>Whether the alien has enough experience for the next level and the player can pay for it.</summary>
    /// <param name="showWiggleAnimation">Whether to show the player that there aren't enough coins.</param>
    /// <param name="countFloatingCurrency">If true, currency that isn't collected yet can't be spent.</param>
    public bool VerifyLevelUp(SelectableAlienWrapper alienToCheck, bool showWiggleAnimation, bool countFloatingCurrency)
    {
        if (!alienToCheck.CheckTorkExpMeterFull()) return false;
        int uncollected = countFloatingCurrency ? CheckFloatingCurrency(CurrencyType.BasicCurrency) : 0;
        bool isAffordable = inventory.GetCurrency(CurrencyType.BasicCurrency) - uncollected >= alienToCheck.BasicLevelCost.Current;
        if (!isAffordable && showWiggleAnimation) gameHud.InsufficientCurrency(CurrencyType.BasicCurrency);
        return isAffordable;
    }

    public ConfirmResult ConfirmLevelUp(SelectableAlienWrapper alienToLevel)
    {
        if (!VerifyLevelUp(alienToLevel, showWiggleAnimation: true, countFloatingCurrency: true)) return new(IsConfirmed: false);
        // The same amount stays uncollected. Holding it again only makes the displayed total run down to what is left, instead of jumping there.
        if (floatingCurrencyRewards.Find(static pending => pending.Type == CurrencyType.BasicCurrency) is { } coins) coins.Hold(coins.Amount);
        return new(IsConfirmed: true, profileInterface.PerformAlienLevelUpInCombat(alienToLevel.InstanceID));
    }

    IEnumerator TeachLevelUp(BattleResultTutorialLens tutorial)
    {
        if (HasLeveledUpAnyAlien || !activeVisualizers.Exists(static visualizer => visualizer.CheckLevelUpPossible(withFloatingCurrency: false))) yield break;
        var dialogue = tutorial.PanelAppearDialogue.Length > 0 ? dialogService?.StartDialog(tutorial.PanelAppearDialogue, allowEnvironmentBg: true) : null;
        // Waits for the dialogue, which catches every tap: the finger would point at a button that does nothing yet.
        while (dialogue?.HasFinished.IsPending() == true) yield return null;
        bool isDone = false;
        var highlightFlags = activeVisualizers.ConvertAll(static _ => new DiscernibleStruct<bool>(false));
        for (int i = 0; i < highlightFlags.Count; i++)
        {
            activeVisualizers[i].ConfigureHighlight(highlightFlags[i]);
            activeVisualizers[i].onLevelUpSuccess += () => isDone = true;
        }
        while (!isDone)
        {
            int readyIndex = activeVisualizers.FindIndex(static visualizer => visualizer.LevelUpButtonPresent && visualizer.CheckLevelUpPossible(withFloatingCurrency: true));
            for (int i = 0; i < highlightFlags.Count; i++) highlightFlags[i].UpdateValue(i == readyIndex && !hasDeclined);
            if (hasTorkReadyToLevel != readyIndex >= 0)
            {
                hasTorkReadyToLevel = readyIndex >= 0;
                SetPanelState(State);
            }
            yield return null;
        }
        foreach (var visualizer in activeVisualizers) visualizer.ConfigureHighlight(null);
        // The tutorial is over, so the panel shows its normal instruction again.
        panelTutorialRoutine = null;
        SetPanelState(State);
    }
}
