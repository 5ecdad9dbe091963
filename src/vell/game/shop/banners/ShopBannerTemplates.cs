using Vell.Game.LiveEvents;
using Vell.Game.Menu;

namespace Vell.Game.Shop;

/// <summary>Whole pictures with room for words on their right side. They keep their proportions in every rectangle.</summary>
static class ShopBannerTemplates
{
    /// <summary>For presents, 1041 x 300: a title.</summary>
    [Template("Templates/Banners/Plate")]
    static void Plate(TemplateNode node)
    {
        Banner(node);
        Words(node, "title", .41f, .15f, .97f, .85f, TextStyles.Display(58)).UpperCase = true;
    }

    /// <summary>For offers, 1025 x 486: a title with some lines below.</summary>
    [Template("Templates/Banners/Wide")]
    static void Wide(TemplateNode node)
    {
        Banner(node);
        Words(node, "title", .57f, .56f, .97f, .9f, TextStyles.Display(58) with { Fill = TextStyles.TitleGold }).UpperCase = true;
        Words(node, "text", .57f, .1f, .97f, .54f, TextStyles.OnPicture with { Size = 38 }).VerticalAlign = TextVerticalAlign.Top;
    }

    static void Banner(TemplateNode node)
    {
        node.Layer(Layers.UI).Add<ShopBannerInstaller>();
        var picture = node.Child("Picture").Fill();
        picture.Add<LiveOpsBannerImage>(image => (image.parent, image.PlacementId) = (picture.UIRect, "image"));
    }

    /// <param name="left">Parts of the banner's size, like the others.</param>
    static Label Words(TemplateNode node, string placementId, float left, float bottom, float right, float top, TextStyle style)
    {
        var place = node.Child(placementId).Fill();
        (place.UIRect.AnchorMin, place.UIRect.AnchorMax) = (new(left, bottom), new(right, top));
        var label = place.Placed(placementId, style);
        label.Wrap = true;
        return label;
    }
}
