using Vell.Game.Services;

namespace Vell.Game.Menu;

/// <summary>Amber is for the one thing that a screen wants most, coral for danger, teal for money and what is done.</summary>
public enum KitColor { Amber, Violet, Teal, Coral }

/// <summary>Everything that can be tapped, in the look of the drawing kit. Place the object first, then make it what it should be.</summary>
public static class KitButtons
{
    /// <summary>The raised side of a button is below; its face lies this much higher than the middle.</summary>
    const float FaceLift = 7;

    /// <summary>Words in capitals, perhaps with a picture before them. At least 104 high.</summary>
    public static Button Button(this TemplateNode node, KitColor color, Words text, string? icon = null, float size = 56, float iconSize = 0)
    {
        var button = node.EmptyButton(color, out var face);
        if (icon == null) face.Fill(30, 0, 30, FaceLift * 2).ButtonText(text, size);
        else face.Fill(30, 0, 30, FaceLift * 2).IconAndText(text, icon, size, iconSize);
        return button;
    }

    /// <summary>A button whose <paramref name="face"/> is still to be filled. What lies on it moves with it.</summary>
    public static Button EmptyButton(this TemplateNode node, KitColor color, out TemplateNode face)
    {
        string name = $"kit/frames/button_{color.ToString().ToLowerInvariant()}";
        node.Centered();
        if (color == KitColor.Amber) node.Child("Shine").Fill(12, 14, 12, 26).Add<Shine>(shine => shine.RaycastTarget = false);
        var content = face = node.Child("Face").Fill(0, 0, 0, FaceLift * 2);
        var frame = node.Frame(name);
        return node.Add<Button>(button =>
        {
            (button.Image, button.Content) = (frame, content.UIRect);
            (button.PressedSprite, button.DisabledSprite) = (node.Sprite(name + "_pressed"), node.Sprite("kit/frames/button_disabled"));
        }).Sounds(SoundOf(color));
    }

    /// <summary>Back, pause, settings: a picture on a round button.</summary>
    public static Button RoundButton(this TemplateNode node, string icon, KitColor color = KitColor.Violet)
    {
        string name = $"kit/frames/round_{color.ToString().ToLowerInvariant()}";
        var face = node.Centered().Child("Face").Fill();
        var rect = face.Child("Icon").UIRect;
        (rect.AnchorMin, rect.AnchorMax, rect.SizeDelta) = (new(.225f, .265f), new(.775f, .815f), default);
        new TemplateNode(rect.Object, node.TemplatePath, node.Resources).Picture(icon);
        var frame = node.Picture(name);
        frame.RaycastTarget = true;
        return node.Add<Button>(button =>
            (button.Image, button.PressedSprite, button.Content, button.ContentDrop) = (frame, node.Sprite(name + "_pressed"), face.UIRect, 6))
            .Sounds(SoundOf(color));
    }

    /// <summary>Small buttons answer this far beyond their edges, too.</summary>
    public static void ExtendTouchArea(this TemplateNode button, float upright, float aside = 0) =>
        button.Child("Reach").Fill(-aside, -upright, -aside, -upright).Add<TouchArea>();

    /// <summary>The cross over the upper right corner of a modal.</summary>
    public static Button CloseButton(this TemplateNode modal)
    {
        var place = modal.Child("Close").Rect(Anchor.TopRight, 24, 24, 112, 112);
        var button = place.RoundButton("kit/icons/close", KitColor.Coral);
        place.ExtendTouchArea(20, 20);
        button.Object.Transform.SetAsLastSibling();
        return button;
    }

    /// <summary>A row or tile that can be tapped; what it shows is built below it.</summary>
    public static Button Tile(this TemplateNode node)
    {
        var frame = node.Centered().Frame("kit/frames/panel_light");
        return node.Add<Button>(button => button.Image = frame).Sounds(UISoundManager.MenuAudio.ButtonSoundNeutral2);
    }

    /// <summary>The switch, 156 x 92.</summary>
    public static Toggle Toggle(this TemplateNode node, bool isOn = false)
    {
        var picture = node.Centered().Picture("kit/frames/toggle_off");
        picture.RaycastTarget = true;
        node.ExtendTouchArea(20);
        return node.Add<Toggle>(toggle =>
        {
            (toggle.OnSprite, toggle.OffSprite) = (node.Sprite("kit/frames/toggle_on"), node.Sprite("kit/frames/toggle_off"));
            (toggle.Image, toggle.IsOn) = (picture, isOn);
        }).Sounds(UISoundManager.MenuAudio.SortToggle);
    }

    /// <summary>What is heard when the widget is tapped.</summary>
    public static T Sounds<T>(this T widget, UISoundManager.MenuAudio sound) where T : Selectable
    {
        (widget.Object.Get<TapSound>() ?? widget.Object.Add<TapSound>()).menuAudio = sound;
        return widget;
    }

    static UISoundManager.MenuAudio SoundOf(KitColor color) => color switch
    {
        KitColor.Violet => UISoundManager.MenuAudio.ButtonSoundNeutral,
        KitColor.Coral => UISoundManager.MenuAudio.ButtonSoundNegative,
        _ => UISoundManager.MenuAudio.ButtonSoundPositive,
    };

    /// <summary>A glowing frame around something that should be tapped next; switch its object on and off.</summary>
    public static SceneObject Highlight(this TemplateNode node, bool active = true)
    {
        var frame = node.Child("Highlight", active).Fill(-16, -16, -16, -16);
        frame.Frame("kit/frames/highlight").RaycastTarget = false;
        frame.Add<Pulse>();
        return frame.Object;
    }

    public static Label ButtonText(this TemplateNode node, Words text, float size)
    {
        var label = node.Text(text, TextStyles.Display(size));
        label.UpperCase = true;
        return label;
    }

    /// <summary>Both together in the middle; the words give way when there is little room.</summary>
    public static Label IconAndText(this TemplateNode node, Words text, string icon, float size, float iconSize = 0)
    {
        node.Row(14);
        float side = iconSize > 0 ? iconSize : MathF.Round(size * 1.35f);
        var picture = node.Child("Icon").Size(side, side);
        picture.Picture(icon);
        picture.Add<LayoutElement>(wish => (wish.MinWidth, wish.PreferredWidth, wish.PreferredHeight) = (side, side, side));
        return node.Child("Text").ButtonText(text, size);
    }
}
