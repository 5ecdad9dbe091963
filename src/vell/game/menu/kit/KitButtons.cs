using Vell.Game.Services;

namespace Vell.Game.Menu;

/// <summary>Amber is for a screen's main action, coral for danger, teal for money and for what is done.</summary>
public enum KitColor { Amber, Violet, Teal, Coral }

/// <summary>Builds everything that can be tapped, in the game's common look. Place the object before you call these methods.</summary>
public static class KitButtons
{
    /// <summary>The visible side of a button is at its bottom, so the face is this much above the middle.</summary>
    const float FaceLift = 7;

    /// <summary>Builds a button with a text in capitals and an optional icon. It should be at least 104 high.</summary>
    /// <param name="iconSize">0 for an icon that is a little larger than the text.</param>
    public static Button Button(this TemplateNode node, KitColor color, UIText text, string? icon = null, float size = 56, float iconSize = 0)
    {
        var button = node.EmptyButton(color, out var face);
        if (icon == null) face.Fill(30, 0, 30, FaceLift * 2).ButtonText(text, size);
        else face.Fill(30, 0, 30, FaceLift * 2).IconAndText(text, icon, size, iconSize);
        return button;
    }

    /// <summary>Builds a button with an empty <paramref name="face"/>. What is placed on the face moves with it.</summary>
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
        }).Sounds(GetTapSound(color));
    }

    /// <summary>Builds a round button with an icon, for example to go back, to pause or for the settings.</summary>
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
            .Sounds(GetTapSound(color));
    }

    /// <summary>Extends the touch area of a small button beyond its edges.</summary>
    public static void ExtendTouchArea(this TemplateNode button, float vertical, float horizontal = 0) =>
        button.Child("Reach").Fill(-horizontal, -vertical, -horizontal, -vertical).Add<TouchArea>();

    /// <summary>Adds the button that closes a modal, at its upper right corner.</summary>
    public static Button CloseButton(this TemplateNode modal)
    {
        var closeNode = modal.Child("Close").Rect(Anchor.TopRight, 24, 24, 112, 112);
        var button = closeNode.RoundButton("kit/icons/close", KitColor.Coral);
        closeNode.ExtendTouchArea(20, 20);
        button.Object.Transform.SetAsLastSibling();
        return button;
    }

    /// <summary>Builds a row or tile that can be tapped. Its content is added as children.</summary>
    public static Button MakeTappable(this TemplateNode node)
    {
        var frame = node.Centered().Frame("kit/frames/panel_light");
        return node.Add<Button>(button => button.Image = frame).Sounds(UISoundManager.MenuAudio.ButtonSoundNeutral2);
    }

    /// <summary>Builds a switch, 156 x 92.</summary>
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

    /// <summary>Sets the sound that plays when the widget is tapped.</summary>
    public static T Sounds<T>(this T widget, UISoundManager.MenuAudio sound) where T : Selectable
    {
        (widget.Object.Get<TapSound>() ?? widget.Object.Add<TapSound>()).menuAudio = sound;
        return widget;
    }

    static UISoundManager.MenuAudio GetTapSound(KitColor color) => color switch
    {
        KitColor.Violet => UISoundManager.MenuAudio.ButtonSoundNeutral,
        KitColor.Coral => UISoundManager.MenuAudio.ButtonSoundNegative,
        _ => UISoundManager.MenuAudio.ButtonSoundPositive,
    };

    /// <summary>Adds a glowing frame around something that should be tapped next. Activate and deactivate the returned object.</summary>
    public static SceneObject Highlight(this TemplateNode node, bool active = true)
    {
        var frame = node.Child("Highlight", active).Fill(-16, -16, -16, -16);
        frame.Frame("kit/frames/highlight").RaycastTarget = false;
        frame.Add<Pulse>();
        return frame.Object;
    }

    public static Label ButtonText(this TemplateNode node, UIText text, float size)
    {
        var label = node.Text(text, TextStyles.Display(size));
        label.UpperCase = true;
        return label;
    }

    /// <summary>Places an icon and a text side by side in the middle. If there is little room, the text shrinks.</summary>
    /// <param name="iconSize">0 for an icon that is a little larger than the text.</param>
    public static Label IconAndText(this TemplateNode node, UIText text, string icon, float size, float iconSize = 0)
    {
        node.Row(14);
        float side = iconSize > 0 ? iconSize : MathF.Round(size * 1.35f);
        var picture = node.Child("Icon").Size(side, side);
        picture.Picture(icon);
        picture.Add<LayoutElement>(layout => (layout.MinWidth, layout.PreferredWidth, layout.PreferredHeight) = (side, side, side));
        return node.Child("Text").ButtonText(text, size);
    }
}
