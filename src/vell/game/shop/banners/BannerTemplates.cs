using Vell.Game.LiveEvents;
using Vell.Game.Menu;

namespace Vell.Game.Shop;

/// <summary>Templates of the banners for offers and gifts. They fit into places of other shapes, too.</summary>
static class BannerTemplates
{
    public const string Plate = "Templates/Banners/Plate", Generated = "Templates/Banners/Generated";

    static readonly TextStyle title = TextStyles.Display(58) with { Fill = CornerColors.Vertical(Color.White, Color.FromHex("#FFE9A8")) };

    /// <summary>For the shop's list, 1025 x 486. The right side is free for text, and its lower half for the content of the offer and the price.</summary>
    [Template("Templates/Banners/Wide")]
    static void Wide(TemplateNode node)
    {
        AddPicture(node, "image");
        var texts = node.Child("Words").Part(.57f, .44f, .98f, .96f);
        texts.Column(6, Alignment.MiddleCenter);
        texts.Child("Title").PlacementText("title", title with { Size = 52 });
        texts.Child("Text").PlacementText("text", TextStyles.OnPicture with { Size = 42, Fill = Color.White }).Wrap = true;
    }

    /// <summary>For the gift inbox, 1041 x 300. The button that claims the gift lies at the lower right.</summary>
    [Template(Plate)]
    static void Gift(TemplateNode node)
    {
        AddPicture(node, "image");
        PlateTitle(node);
    }

    /// <summary>For everything without a banner of its own, in the shape of those for gifts.</summary>
    [Template(Generated)]
    static void GeneratedBanner(TemplateNode node)
    {
        // The picture has the shape of the banner in the purchase window, 960 x 277. In a higher place it still covers everything, but its ends are cut off.
        AddPicture(node, "background").Add<AspectFitter>(picture => (picture.Mode, picture.Ratio) = (AspectMode.CoverParent, 960f / 277));
        var prize = node.Child("Prize").Fill();
        prize.Child("Glow").Part(.02f, -.1f, .34f, 1.1f).Picture("kit/fx/glow_white").Color = Color.White.WithAlpha(.5f);
        var rewardArea = prize.Child("Thing").Part(.05f, .1f, .31f, .94f);
        rewardArea.Add<LiveOpsBannerFixedReward>(reward => (reward.parent, reward.PlacementId) = (rewardArea.UIRect, "main"));
        var titlePlate = PlateTitle(node);
        node.Add<OptionalBannerParts>(parts => (parts.Prize, parts.Title) = (prize.Object, titlePlate.Object));
    }

    /// <summary>Turns the object into a banner with a picture that fills it.</summary>
    static TemplateNode AddPicture(TemplateNode node, string placementId)
    {
        node.Fill().Add<ShopBannerInstaller>();
        var area = node.Child("Picture").Fill();
        node.Add<LiveOpsBannerImage>(image => (image.parent, image.PlacementId) = (area.UIRect, placementId));
        return area;
    }

    static TemplateNode PlateTitle(TemplateNode node)
    {
        var titlePlate = node.Child("Title").Part(.375f, .473f, .951f, .88f);
        titlePlate.Frame("kit/frames/plate_text").RaycastTarget = false;
        titlePlate.Child("Text").Fill(26, 8, 26, 12).PlacementText("title", title with { Size = 52 }).UpperCase = true;
        return titlePlate;
    }

    /// <summary>Places the object on a part of the banner, in fractions from the banner's lower left corner.</summary>
    static TemplateNode Part(this TemplateNode node, float left, float bottom, float right, float top)
    {
        var rect = node.Fill().UIRect;
        (rect.AnchorMin, rect.AnchorMax) = (new(left, bottom), new(right, top));
        (rect.OffsetMin, rect.OffsetMax) = (Vector2.Zero, Vector2.Zero);
        return node;
    }
}
