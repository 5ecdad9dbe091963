/*
 * Fills three areas with menu parts: twelve selectable alien cards, one skeleton figure and a
 * panel with three badges. Build creates the areas as named nodes, and Opened finds them by those
 * names and has factories from the scene's container fill them. Interact clicks a card that Opened
 * made, so it must come later.
 */
using Kestra.Vantrel.Util;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Alien cards with everything that such a card can show, one alien as an animated figure, and badges for new things.</summary>
sealed class CollectionPage : GalleryPage
{
    public override string Name => "Collection";

    public override void Build(TemplateNode page)
    {
        page.Child("Cards").At(42, 260, 1041, 960);
        page.Child("Figure").At(262, 1340, 600, 600).Well();
        page.Child("New").At(322, 1990, 480, 120);
    }

    public override void Opened(SceneObject page)
    {
        var services = page.Scene!.Container;
        var buttons = services.Resolve<SelectionButton.Factory>();
        var aliens = services.Resolve<VellScriptableDatabase>().AllAlienBaseList.Values.ToArray();
        var cards = (UIRect)page.Transform.Find("Cards")!;
        // The highest index read is 11 * 2 = 22, so the database needs at least 23 aliens. Tiers
        // run from 1 to 5 and start again, while levels rise from 1 to 34.
        for (int i = 0; i < 12; i++)
        {
            // Every second alien, for more variety.
            var element = new GalleryAlien(aliens[i * 2], tier: i % 5 + 1, level: i * 3 + 1) { InUse = i < 2, IsNew = i is 4 or 6 };
            var card = buttons.Create(element, depthHandler: null, isValidToEquip: i != 2);
            card.Transform.SetParent(cards, keepWorldPlace: false);
            var rect = (UIRect)card.Transform;
            rect.AnchorMin = rect.AnchorMax = new(0, 1);
            // Four columns, 264 units apart, and three rows, 322 apart, measured from the top left
            // corner set by the anchors. Card 5 is in column 1 and row 1, at (125 + 264, -150 -
            // 322) = (389, -472).
            rect.AnchoredPosition = new(125 + i % 4 * 264, -150 - i / 4 * 322);
            // Declared inside the loop so that each card's listener captures its own flag and
            // toggles independently of the others.
            bool isSelected = false;
            card.AddListener(() => card.SetSelected(isSelected = !isSelected));
        }
        var asset = aliens[0].AlienSkeletonUIAsset;
        services.Resolve<FillableSlotAvatarSkeleton.Factory>()
            .Create(asset.SkeletonData, asset.SkeletonZoom, asset.SkeletonOffset, (UIRect)page.Transform.Find("Figure")!);
        services.Instantiator.Create<BreadcrumbPanel.Factory>().Create(page.Transform.Find("New")!,
        [
            new(new DiscernibleStruct<int>(2), page.World.Resources.Load<Sprite>("kit/icons/crystal_common")),
            new(new DiscernibleStruct<int>(0), page.World.Resources.Load<Sprite>("kit/icons/gift")),
            new(new DiscernibleStruct<int>(12), page.World.Resources.Load<Sprite>("kit/icons/tab_team")),
        ]);
    }

    public override void Interact(SceneObject page) => page.GetAllInChildren<SelectionButton>()[5].Button.Click();
}
