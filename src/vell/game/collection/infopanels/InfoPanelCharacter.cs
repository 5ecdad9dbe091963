using Vell.Game.Menu;
using Vell.Game.Profile;

namespace Vell.Game.Collection;

/// <summary>The page with all details of a hero: its bonuses and the boosts that it can learn. All heroes but the last can be dismissed.</summary>
public sealed class InfoPanelCharacter : InfoPanelFighter<SelectableCharacterWrapper>
{
    internal const string Template = "Prefabs/UI/InfoPanelCharacter";

    [Authored] public Label DescriptionText = null!;

    /// <summary>The first row; the others are copies of it.</summary>
    [Authored] public InfoPanelCharacterBoostView BoostViewTemplate = null!;

    /// <summary>Shows how many pieces of equipment are new: these are what <see cref="BreadcrumbManager.NewAbility"/> counts.</summary>
    [Authored] public UIRect breadcrumbPanelArea = null!;

    [Inject] readonly Instantiator instantiator = null!;
    [Inject] readonly BreadcrumbManager breadcrumbManager = null!;
    [Inject] readonly BreadcrumbPanel.Factory breadcrumbPanelFactory = null!;
    [Inject] readonly FillableSlotAvatarSkeleton.Factory figureFactory = null!;

    readonly List<InfoPanelCharacterBoostView> boostViews = [];
    BreadcrumbPanel breadcrumbPanel = null!;

    protected override int XP => Hero.Progress.XP.Current;
    protected override int NeededXP => gameConstants.EconomyScriptable.CharacterXpNeededToLevel(Hero.Progress.Level.Current);
    protected override int MaxLevel => gameConstants.MaxCharacterLevel;
    protected override int SaleValue => Hero.Progress.StarTier.Current * gameConstants.EconomyScriptable.DismissalCharacterPremiumCurrencyPerStarTier;
    protected override bool CanBeSold => CurrentInfoSelection!.IsRemovable;
    // Heroes are dismissed, not sold, so the button has its own texts.
    protected override (string, string) SaleTexts => ("panel_info_character_farewell", "panel_info_character_farewell_sure");
    protected override ProfileModificationReason DismissalReason => ProfileModificationReason.CharacterDismissalInMenu;

    IInventoryCharacterInstance Hero => CurrentInfoSelection!.CharacterInstance;

    public override void Configure(SelectableCharacterWrapper element)
    {
        base.Configure(element);
        // Hides an empty bar: heroes gain no experience in battles, so it would never fill.
        xpBar.Object.SetActive(XP > 0 || IsAtMaxLevel);
        DescriptionText.Text = element.LocalizedDescription;
        breadcrumbPanel = breadcrumbPanelFactory.Create(
            breadcrumbPanelArea, [new(breadcrumbManager.NewAbility, breadcrumbManager.GetSprite(BreadcrumbCountType.ABILITY))]);
        if (boostViews.Count == 0) boostViews.Add(BoostViewTemplate);
        int boostCount = Math.Min(Hero.Representation.CharacterBase.LaunchOptionEquipments.Count, Hero.Progress.BoostSlots.Count);
        while (boostViews.Count < boostCount) boostViews.Add(instantiator.Copy(BoostViewTemplate, BoostViewTemplate.Transform.Parent));
        for (int i = 0; i < boostViews.Count; i++)
        {
            boostViews[i].Object.SetActive(i < boostCount);
            if (i < boostCount) boostViews[i].Configure(Hero, i);
        }
    }

    public void ToggleInfo() => ToggleSidePanel(InfoPageTemplates.DescriptionShown);

    /// <summary>Uses the hero's separate picture for this page, if there is one.</summary>
    protected override FillableSlotAvatarSkeleton? CreateFigure(SelectableCharacterWrapper element)
    {
        var hero = element.CharacterInstance.Representation.CharacterBase;
        if (!hero.HighResSecondaryAsset.HasAssetPath) return base.CreateFigure(element);
        return figureFactory.Create(hero.HighResSecondaryAsset, hero.HighResSecondarySpriteZoom, hero.HighResSecondarySpriteOffset, SpriteArtArea);
    }

    protected override void Dismiss(GameProfileModificationRequest request, string instanceID) => inventoryManagement.DismissCharacter(request, instanceID);

    /// <summary>All stats are animated when a hero reaches a new level, although heroes grow only by their stars.</summary>
    protected override bool HasStatIncreased(int stat) => true;
    protected override List<(string Value, string Gain)> DescribeStats() => CurrentInfoSelection!.BonusTexts.ConvertAll(static text => (text, ""));

    protected override void CleanPanel()
    {
        foreach (var view in boostViews) view.Clean();
        breadcrumbPanel.ReturnToPool();
        base.CleanPanel();
    }

    public sealed class Factory(DepthPanelServices services) : InfoPanelFactory<InfoPanelCharacter, SelectableCharacterWrapper>(services, Template);
}
