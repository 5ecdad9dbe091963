using Vell.Game.Menu;

namespace Vell.Game.Collection;

/// <summary>
/// Templates for the content of the focus area, which describes the selected element of the collection: the buttons, and a panel for each kind of
/// element.
/// </summary>
static class FocusTemplates
{
    static readonly string[] statIcons = ["health", "strength", "speed", "smart"];

    /// <summary>Adds the two buttons at the bottom of the area, which is 1085 wide.</summary>
    public static void FocusButtons(this TemplateNode panel, FocusComp focus)
    {
        var info = panel.Child("Info").Rect(Anchor.TopLeft, 28, -288, 290, 150);
        var infoButton = info.EmptyButton(KitColor.Violet, out var face);
        face.Column(0, Alignment.MiddleCenter);
        face.Child("Icon").PreferredSize(62, 62).Picture("kit/icons/info");
        focus.FocusSelectInfoText = face.Child("Text").PreferredSize(246, 42).ButtonText("", 32);
        focus.FocusInfoButton = info.Add<InfoButton>(button => button.Button = infoButton);

        focus.FocusSelectMainButton = panel.Child("Main").Rect(Anchor.TopLeft, 340, -288, 717, 150).EmptyButton(KitColor.Amber, out face);
        focus.pointyFingerLocation = panel.Child("Pointer").Rect(Anchor.TopLeft, 390, -350, 20, 20).UIRect;
        face.Row(20);
        var swap = face.Child("Swap").PreferredSize(88, 88);
        swap.Picture("kit/icons/swap");
        focus.swapIcon = swap.Object;
        focus.focusSelectMainButtonText = face.Child("Text").ButtonText("", 60);
        (focus.fillSlotSprites, focus.emptySlotSprites) = (ButtonSprites("amber"), ButtonSprites("violet"));

        Sprite[] ButtonSprites(string color) => [panel.Sprite("kit/frames/button_" + color), panel.Sprite($"kit/frames/button_{color}_pressed")];
    }

    [Template(FocusPanelAlien.Template)]
    static void Alien(TemplateNode node) => node.BuildPanel<FocusPanelAlien, SelectableAlienWrapper>(hasStats: true);

    [Template(FocusPanelCharacter.Template)]
    static void Character(TemplateNode node)
    {
        const float LevelWidth = 220;
        var content = node.BuildPanel<FocusPanelCharacter, SelectableCharacterWrapper>(hasStats: true, besideName: LevelWidth + 16);
        node.Object.Get<FocusPanelCharacter>()!.levelNumberText =
            content.Child("Level").Rect(Anchor.TopRight, -40, -37, LevelWidth, 90).Text("", TextStyles.Label with { Size = 42 }, TextAlign.Right);
    }

    [Template(FocusPanelLoot.Template)]
    static void Loot(TemplateNode node) => node.BuildPanel<FocusPanelLoot, SelectableLootWrapper>(hasStats: false);

    /// <param name="besideName">The width that stays free on the right of the name.</param>
    static TemplateNode BuildPanel<TPanel, TElement>(this TemplateNode node, bool hasStats, float besideName = 0)
        where TPanel : FocusPanel<TElement>, new() where TElement : class, ISelectableElement
    {
        var content = node.Rect(Anchor.Center, 0, 0, 1085, 260).Child("Content").Fill();
        var card = content.Child("Card").Rect(Anchor.TopLeft, 28, -34).ElementCard(out var art, out var labels);
        // Moves the pivot, which is at the card's centre, back to the corner: the card is scaled from there.
        card.Rect(Anchor.TopLeft, 28, -34, 249, 300);
        card.Transform.LocalScale = new(.787f);
        var name = content.Child("Name").Strip(Anchor.Top, 90, -37, 256, 40 + besideName).Text("", TextStyles.Display(62), TextAlign.Left);
        name.UpperCase = true;
        var description = content.Child("Description").Strip(Anchor.Top, hasStats ? 56 : 110, hasStats ? -214 : -150, 256, 40)
            .Paragraph("", TextStyles.Label with { Size = 36 }, TextAlign.Left);
        node.Add<TPanel>(panel =>
        {
            // In spite of its name, leftSide is the whole visible part.
            (panel.leftSide, panel.nameText, panel.descriptionText) = (content.UIRect, name, description);
            (panel.frame, panel.artArea, panel.labelsArea) = (card.Object.Get<TierFrame>()!, art, labels);
            if (hasStats) panel.statTexts = AddStats(content.Child("Stats").Strip(Anchor.Top, 60, -144, 256, 40));
        });
        return content;
    }

    /// <summary>Adds the icons and numbers of the stats. The returned labels are in the opposite order, as the panel expects them.</summary>
    static List<Label> AddStats(TemplateNode row)
    {
        row.Row(12, Alignment.MiddleLeft);
        var texts = new List<Label>();
        foreach (string icon in statIcons)
        {
            row.Child("Icon").PreferredSize(54, 54).Picture("kit/icons/stat_" + icon);
            texts.Insert(0, row.Child("Text").Text("", TextStyles.Display(40)));
        }
        return texts;
    }
}
