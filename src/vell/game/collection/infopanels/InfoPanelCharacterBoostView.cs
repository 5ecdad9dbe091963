/*
 * Shows one boost of a hero and carries out the attempts to learn or improve it. Configure binds
 * the row to a hero and a slot, creates the purchase button and calls Refresh, which fills in the
 * texts and the price. The button calls CheckPurchase at the first tap and MakePurchase on
 * confirmation. MakePurchase starts the routine Improve and gives the button a promise that this
 * routine settles. Clean ends all this, and must run before the row is bound again.
 */
using System.Collections;
using Kestra.Vantrel.Util.Promise;
using R3;
using Vell.Framework.Localization;
using Vell.Game.Menu;
using Vell.Game.Shop;

namespace Vell.Game.Collection;

/// <summary>A row about one boost, which a hero can learn or improve. An attempt may fail, and must be paid for even then.</summary>
public sealed class InfoPanelCharacterBoostView : Component
{
    /// <summary>Seconds for which the outcome of an attempt is shown.</summary>
    const float OutcomeTime = 1.2f;

    static readonly Color lockedTint = Color.FromHex("#8A84B0");

    [Authored] public Image picture = null!;
    [Authored] public Label TitleLabel = null!;
    [Authored] public Label DescriptionLabel = null!;
    [Authored] public Label LevelLabel = null!;
    [Authored] public Image frame = null!;
    [Authored] public CanvasGroup content = null!;
    [Authored] public SceneObject LockedReasonComp = null!;
    [Authored] public Label LockedReason = null!;
    [Authored] public UIRect UnlockButtonParent = null!;
    [Authored] public Label outcomeText = null!;
    [Authored] public Bump outcomeBump = null!;

    [Inject] readonly BoostImprovementRequester boostImprovementRequester = null!;
    [Inject] readonly BoostDescriptionService boostDescriptionService = null!;
    [Inject] readonly IAssetRetrievalService assetRetrievalService = null!;
    [Inject] readonly IReadableInventory inventory = null!;
    [Inject] readonly GameHud gameHud = null!;
    [Inject] readonly LocalizationHelper locHelper = null!;
    [Inject] readonly ConfirmableCurrencyPurchaseButton.Factory purchaseButtonFactory = null!;

    IInventoryCharacterInstance hero = null!;
    /// <summary>
    /// Index into the hero's LaunchOptionEquipments, from 0. InfoPanelCharacter stays below the
    /// smaller of two counts: with 4 equipments and 3 boost slots, it configures rows 0 to 2.
    /// </summary>
    int boostSlot;
    /// <summary>
    /// Null before Configure and after Clean, so Refresh may run only between the two.
    /// </summary>
    ConfirmableCurrencyPurchaseButton? purchaseButton;

    /// <summary>
    /// Asked anew at each access, so that it gives the next step's price after an attempt. Null
    /// means that there is nothing to buy.
    /// </summary>
    ImprovementInfo? Improvement => boostImprovementRequester.GetCostToImprove(hero.ItemInformation.InstanceID, boostSlot);

    public void Configure(IInventoryCharacterInstance hero, int boostSlot)
    {
        // Without this, a reused row would keep its former button in the same area. It also works
        // on a new row, which has no button yet.
        Clean();
        (this.hero, this.boostSlot) = (hero, boostSlot);
        // "Launch option" is another name for a boost.
        var boost = hero.Representation.CharacterBase.LaunchOptionEquipments[boostSlot];
        picture.Sprite = assetRetrievalService.LoadAssetFromWeakReference<Sprite>(boost.SimpleWeakAsset);
        // Has to exist before Refresh, which sets its color, price and text.
        purchaseButton = purchaseButtonFactory.Create(new()
        {
            Text = Observable.Return<string?>(""),
            ExecuteOnAttempt = CheckPurchase,
            ExecuteOnConfirm = MakePurchase,
        }, UnlockButtonParent);
        Refresh();
    }

    public void Clean()
    {
        // Goes first: a routine that went on would call Refresh without a button. As the stopped
        // routine can't hide the outcome any more, the next line does.
        StopAllRoutines();
        outcomeText.Object.SetActive(false);
        purchaseButton?.ReturnToPool();
        purchaseButton = null;
    }

    /// <summary>Whether the player can pay for the attempt. If not, the currency on the screen wiggles.</summary>
    public bool CheckPurchase()
    {
        // With nothing to buy, no currency is lacking, so the tap is refused without a wiggle.
        if (Improvement is not { Cost: var cost }) return false;
        // The price has the definition of a currency, the inventory expects the enum value.
        var currency = cost.CurrencyType.ToCurrencyType();
        if (inventory.IsCurrencySufficient(currency, (int)cost.Amount)) return true;
        gameHud.InsufficientCurrency(currency);
        return false;
    }

    public ConfirmResult MakePurchase()
    {
        // Checks again, because the balance or the price may have changed since the first tap.
        if (!CheckPurchase()) return new(IsConfirmed: false);
        var outcomeShown = new Deferred();
        StartRoutine(Improve(outcomeShown));
        return new(IsConfirmed: true, outcomeShown);
    }

    /// <summary>Completes the purchase only when the player has seen the outcome: the button stays busy until then.</summary>
    IEnumerator Improve(Deferred outcomeShown)
    {
        var attempt = boostImprovementRequester.RequestBoostImprovement(hero.ItemInformation.InstanceID, boostSlot);
        yield return attempt.ToYieldInstruction();
        // Here the request itself failed, so there is no outcome to show and the error is passed
        // on. An attempt that merely had no luck arrives as a result with DidSucceed false.
        if (attempt.IsRejected())
        {
            outcomeShown.Reject(attempt.Error);
            yield break;
        }
        bool didSucceed = attempt.Result.DidSucceed;
        outcomeText.Text = GetText(didSucceed ? "panel_info_character_boost_success" : "panel_info_character_boost_failure");
        outcomeText.Color = didSucceed ? Palette.Gain : Palette.LightCoral;
        outcomeText.Object.SetActive(true);
        outcomeBump.Play();
        // Comes before the pause, so that the new level and price appear together with the
        // outcome.
        Refresh();
        yield return new WaitSeconds(OutcomeTime);
        outcomeText.Object.SetActive(false);
        if (didSucceed) outcomeShown.Resolve();
        else outcomeShown.Reject(error: null);
    }

    void Refresh()
    {
        var boost = boostDescriptionService.DescribeBoost(hero.Representation, hero.Progress, boostSlot);
        // The boost's EnergyCost isn't shown, on purpose: only matches in the arena charge it.
        (TitleLabel.Text, DescriptionLabel.Text) = (boost.LocalizedTitle, boost.LocalizedDescription);
        // There are three cases. A locked boost shows its reason, an unlocked one its level and
        // the button, and one that can be learned now only the button.
        bool isLocked = boost.UnlockState == BoostDescription.UnlockType.CannotUnlock;
        LevelLabel.Text = boost.UnlockState == BoostDescription.UnlockType.IsUnlocked ? boost.LocalizedLevel : "";
        content.Alpha = isLocked ? .5f : 1;
        frame.Color = isLocked ? lockedTint : Color.White;
        LockedReasonComp.SetActive(isLocked);
        LockedReason.Text = boost.LocalizedLockedReason ?? "";
        UnlockButtonParent.Object.SetActive(!isLocked);

        // Null isn't equal to Unlock, so a boost without a further step gets violet, like an
        // improvement.
        purchaseButton!.Color = Improvement?.ImprovementType == BoostImprovementType.Unlock ? KitColor.Amber : KitColor.Violet;
        string cost = Improvement is { } improvement ? $"<style=\"{improvement.Cost.CurrencyType.ToCurrencyType()}\">{improvement.Cost.Amount}</style>" : "";
        purchaseButton.UpdatePrice(Observable.Return<string?>(cost), GetText(Improvement?.ImprovementType switch
        {
            null => "panel_info_character_boost_best",
            BoostImprovementType.Unlock => "panel_info_character_boost_learn",
            _ => "panel_info_character_boost_improve",
        }));
        if (Improvement == null) purchaseButton.SetInactive();
    }

    string GetText(string key) => locHelper.GetLocalizedString(key, "menu");
}
