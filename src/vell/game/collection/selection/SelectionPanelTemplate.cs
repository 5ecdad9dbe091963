/*
 * Builds the selection panel's object tree in code and stores the parts in the panel's fields.
 * Panel lays out the screen from top to bottom: the slot area, a row with count, new items and
 * sorting, then the scrolling list. It leaves the slot area to AddSlotArea, which gets both arrows
 * from AddArrow and joins card, name and plus in a FillableSlot.
 */
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.Game.Collection;

static class SelectionPanelTemplate
{
    /// <summary>
    /// On a screen 1125 wide, the list's side padding of 42 and three gaps of 15 leave (1125 - 84 -
    /// 45) / 4 = 249 per column, the width of the card in the slot area.
    /// </summary>
    const int Columns = 4;
    const float ListTop = 690;

    // The keys of clips are (seconds, value). The path "" is the animated object itself.
    static readonly StateMachine slotStates = new StateMachine("Selection slot")
        .Trigger("Bounce")
        .State("Rests")
        .State("Bounces", new Clip(.3f).Scale("", (0, 1), (.08f, 1.08f), (.3f, 1, Ease.Back)))
        .FromAny("Bounces", duration: 0, Condition.Triggered("Bounce"))
        .Transition("Bounces", "Rests", duration: 0, Condition.Played());

    [Template(SelectionPanel.Template)]
    static void Panel(TemplateNode node)
    {
        var panel = node.DepthScreen<SelectionPanel>(out var safeArea, out _);
        panel.shade = safeArea.Child("Night", active: false).DarkenBackground(.82f).Object;
        AddSlotArea(panel, safeArea.Child("Place").Rect(Anchor.TopLeft, 176, -206, 907, 330).Panel());

        // The three items of this row are 12 apart on a screen 1125 wide: the count ends at 42 +
        // 330 = 372, the area for new items spans 384 to 640, and the sort button begins at 1125 -
        // 42 - 431 = 652.
        var count = safeArea.Child("Count").Rect(Anchor.TopLeft, 42, -566, 330, 92);
        count.Frame("kit/frames/pill");
        panel.countIcon = count.Child("Icon").Rect(Anchor.Left, 24, 0, 66, 66).Picture("kit/icons/tab_team");
        panel.CollectionInfoCountText = count.Child("Text").Fill(90, 0, 24).Text("", TextStyles.Counter with { Size = 44 });
        panel.BreadcrumbPanelArea = safeArea.Child("New").Rect(Anchor.TopLeft, 384, -566, 256, 92).UIRect;
        panel.SortButton = safeArea.Child("Sort").Rect(Anchor.TopRight, -42, -552, 431, 118).Button(KitColor.Violet, "", "kit/icons/sort", 46, 66);
        panel.sortText = panel.SortButton.Object.GetInChildren<Label>(includeInactive: true)!;

        // The bottom padding equals the height of the focus area, so that the last row can be
        // scrolled clear of it.
        panel.cards = safeArea.Child("List").Fill(0, ListTop).ScrollRows(22, out var content, new(42, 36, 42, FocusAreaTemplate.Height));
        (panel.cards.Columns, panel.cards.Spacing) = (Columns, new(15, 22));
        panel.cards.Row = content.Child(nameof(SelectionButton)).SelectionButton().Object;
        panel.ScrollView = content.UIRect.Parent!.Object.Get<ScrollView>()!;
        panel.focusComp = safeArea.FocusArea();
    }

    /// <summary>Adds the card of the element in the slot, its name, and arrows to the neighbouring slots.</summary>
    static void AddSlotArea(SelectionPanel panel, TemplateNode area)
    {
        panel.CurrentSelectionArea = area.Object;
        panel.DecrementSelectionSlot = AddArrow(area.Child("Previous").Rect(Anchor.Left, 16, 0, 96, 200), "left");
        panel.IncrementSelectionSlot = AddArrow(area.Child("Next").Rect(Anchor.Right, -17, 0, 96, 200), "right");

        var card = area.Child("Card").Rect(Anchor.Left, 117, 0, 249, 300).ElementCard(out var art, out var info);
        card.Transform.LocalScale = new(.945f, .945f, 1);
        panel.SelectionFocusButton = card.Add<Button>().Sounds(UISoundManager.MenuAudio.ButtonSoundNeutral2);
        panel.SelectionAvatarComp = card.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (slotStates, true));

        panel.placeText = area.Child("Number").Rect(Anchor.TopLeft, 390, -50, 390, 50).Text("", TextStyles.Label, TextAlign.Left);
        var name = area.Child("Name").Rect(Anchor.TopLeft, 390, -104, 390, 84).Text("", TextStyles.Display(58), TextAlign.Left);
        name.UpperCase = true;
        var inTeamMark = area.Child("InTeam").Rect(Anchor.TopLeft, 384, -194, 330, 92);
        inTeamMark.Frame("kit/frames/button_teal", .55f).RaycastTarget = false;
        inTeamMark.Child("Face").Fill(12, 0, 12, 10).IconAndText(UIText.Menu("panel_selection_in_team"), "kit/icons/in_use", 32, 50);
        panel.inTeamMark = inTeamMark.Object;
        // Centred on the card: 196 + 90 / 2 = 241, and the card's middle is at 117 + 249 / 2 =
        // 241.5.
        var invitation = area.Child("Empty").Rect(Anchor.Left, 196, 34, 90, 90).Picture("kit/icons/plus");
        // EmptySlotName stays null, so an empty slot writes its invitation into the name label.
        // Without a FunctionArea, the slot creates no buttons for its element.
        panel.SelectionSlot = area.Add<FillableSlot>(slot =>
            (slot.isHighRes, slot.SlotArtArea, slot.InfoArea, slot.SlotName, slot.EmptySlotImage) = (false, art, info, name, invitation));
    }

    /// <summary>
    /// The side completes the picture's path, so it must be the ending of an existing chevron icon.
    /// </summary>
    static Button AddArrow(TemplateNode node, string side)
    {
        node.Add<TouchArea>();
        var face = node.Child("Face").Rect(Anchor.Center, 0, 0, 96, 96);
        face.Picture("kit/icons/chevron_" + side);
        return node.Add<Button>(button => button.Content = face.UIRect).Sounds(UISoundManager.MenuAudio.ButtonSoundNeutral2);
    }
}
