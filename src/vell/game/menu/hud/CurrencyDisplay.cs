using System.Collections;

namespace Vell.Game.Menu;

/// <summary>Shows how much the player has of a currency, except for amounts that are still flying there. Counts up or down to a new total.</summary>
public sealed class CurrencyDisplay : VantrelInitializableBehaviour
{
    const int HighestPriority = 9999;

    [Authored] public Label AmountText = null!;
    [Authored] public CurrencyType CurrencyType;

    [Inject] readonly IReadableInventory inventory = null!;
    [Inject] readonly GameHud gameHUD = null!;

    Routine? currentAnimation;

    /// <summary>The number that is displayed now.</summary>
    internal int ShownAmount { get; private set; }

    public void UpdateCount()
    {
        if (gameHUD.IsCurrencyFrozen(CurrencyType)) return;
        int target = inventory.GetCurrency(CurrencyType) - gameHUD.GetSubtractedLensValue(CurrencyType);
        StopRoutine(currentAnimation);
        if (!gameHUD.GetJumpToCurrency(CurrencyType) && target != ShownAmount) StartRoutine(ref currentAnimation, AnimateCount(ShownAmount, target));
        else ShowAmount(target);
    }

    protected override void InitializedThenEnabled()
    {
        gameHUD.OnCurrencyHoldUpdate += UpdateCount;
        gameHUD.OnCurrencyFreezeUpdate += UpdateCount;
        inventory.WalletChanged += UpdateCount;
        // Shows the current total at once instead of counting to it.
        using (gameHUD.RequestCurrencyDisplayLens(HighestPriority, subtractFromTotal: 0, CurrencyType, jumpTo: true)) UpdateCount();
    }

    protected override void Deactivated()
    {
        if (!IsInitialized) return;
        gameHUD.OnCurrencyHoldUpdate -= UpdateCount;
        gameHUD.OnCurrencyFreezeUpdate -= UpdateCount;
        inventory.WalletChanged -= UpdateCount;
    }

    IEnumerator AnimateCount(int from, int to)
    {
        for (float progress = 0; progress < 1;)
        {
            progress = Math.Clamp(progress + World.Time.Delta * UserInterfaceConstants.CurrencyAnimationSpeed, 0, 1);
            ShowAmount((int)Math.Round(from + ((double)to - from) * progress));
            yield return null;
        }
    }

    void ShowAmount(int count)
    {
        ShownAmount = count;
        AmountText.Text = Numbers.Format(count);
    }
}
