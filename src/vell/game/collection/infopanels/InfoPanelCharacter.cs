using Vell.Game.Menu;
using Vell.Game.Profile;

namespace Vell.Game.Collection;

/// <summary>Everything about one hero: what it adds to its aliens, and the boosts that it can learn. Heroes can be sold but for the last.</summary>
public sealed class InfoPanelCharacter : InfoPanelFighter<SelectableCharacterWrapper>
{
    internal const string Template = "Prefabs/UI/InfoPanelCharacter";

    [Authored] public Label DescriptionText = null!;

    /// <summary>The first row; the others are copies of it.</summary>
    [Authored] public InfoPanelCharacterBoostView BoostViewTemplate = null!;

    /// <summary>Tells how many abilities are new.</summary>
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
    // People aren't sold.
    protected override (string, string) SaleTexts => ("panel_info_character_farewell", "panel_info_character_farewell_sure");
    protected override ProfileModificationReason DismissalReason => ProfileModificationReason.CharacterDismissalInMenu;

    IInventoryCharacterInstance Hero => CurrentInfoSelection!.CharacterInstance;

    public override void Configure(SelectableCharacterWrapper element)
    {
        base.Configure(element);
        // No bout teaches heroes anything: an empty bar would wait for ever.
        xpBar.Object.SetActive(XP > 0 || IsAtMaxLevel);
        DescriptionText.Text = element.LocalizedDescription;
        breadcrumbPanel = breadcrumbPanelFactory.Create(
            breadcrumbPanelArea, [new(breadcrumbManager.NewAbility, breadcrumbManager.GetSprite(BreadcrumbCountType.ABILITY))]);
        if (boostViews.Count == 0) boostViews.Add(BoostViewTemplate);
        int count = Math.Min(Hero.Representation.CharacterBase.LaunchOptionEquipments.Count, Hero.Progress.BoostSlots.Count);
        while (boostViews.Count < count) boostViews.Add(instantiator.Copy(BoostViewTemplate, BoostViewTemplate.Transform.Parent));
        for (int i = 0; i < boostViews.Count; i++)
        {
            boostViews[i].Object.SetActive(i < count);
            if (i < count) boostViews[i].Configure(Hero, i);
        }
    }

    public void ToggleInfo() => ToggleSidePanel(InfoPageTemplates.DescriptionShown);

    /// <summary>A hero may have a picture for this page alone.</summary>
    protected override FillableSlotAvatarSkeleton? CreateFigure(SelectableCharacterWrapper element)
    {
        var hero = element.CharacterInstance.Representation.CharacterBase;
        if (!hero.HighResSecondaryAsset.HasAssetPath) return base.CreateFigure(element);
        return figureFactory.Create(hero.HighResSecondaryAsset, hero.HighResSecondarySpriteZoom, hero.HighResSecondarySpriteOffset, SpriteArtArea);
    }

    protected override void Dismiss(GameProfileModificationRequest request, string instanceID) => inventoryManagement.DismissCharacter(request, instanceID);

    /// <summary>Levels are told by all of them, though heroes grow by their stars alone.</summary>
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
