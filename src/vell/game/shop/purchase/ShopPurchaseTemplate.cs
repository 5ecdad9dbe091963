/*
 * Builds the node tree of the shop's purchase window and the state machine that animates it.
 * Purchase makes the root, the panel and the modal, then hands the modal to Offer, which creates
 * the contents and stores references to them in the modal's fields. Row builds the single list row
 * that the modal receives as its item template. The clips find their targets by path, so the nodes
 * Content and Content/Window must keep the names used in the machine.
 */
using Vell.Game.Menu;

namespace Vell.Game.Shop;

static class ShopPurchaseTemplate
{
    /// <summary>
    /// Purchase also gives these names to the panel, Behind both for diving and for sequences, so
    /// machine and panel must agree on them.
    /// </summary>
    const string Here = "PurchaseHere", Away = "PurchaseAway", Behind = "PurchaseBehind";

    /// <summary>
    /// A shown window goes from Away through Comes, whose clip lasts .28 s with the fade done at
    /// .14 s, to Here. Here repeats the end values of Comes, so the switch without a blend causes
    /// no jump. Either IsDived or IsInSequence alone leads to Behind, but the way back needs both
    /// to be false. Hiding the window during Comes blends into Leaves for .05 s, and showing it
    /// during Leaves starts Comes again.
    /// </summary>
    static readonly StateMachine machine = new StateMachine("Purchase window")
        .Bool(MenuPanel.IsShown).Bool(MenuPanel.IsDived).Bool(MenuPanel.IsInSequence)
        .State(Away, new Clip(1).Show("Content", (0, 0)))
        .State("Comes", new Clip(.28f).Show("Content", (0, 1)).Fade("Content", (0, 0), (.14f, 1)).Scale("Content/Window", (0, .85f), (.28f, 1, Ease.Back))
            .Move("Content/Window", (0, new Vector2(0, -60)), (.28f, Vector2.Zero, Ease.Back)))
        .State(Here, new Clip(1).Show("Content", (0, 1)).Fade("Content", (0, 1)).Scale("Content/Window", (0, 1)).Move("Content/Window", (0, 0)))
        .State("Leaves", new Clip(.16f).Show("Content", (0, 1)).Fade("Content", (0, 1), (.16f, 0)).Scale("Content/Window", (0, 1), (.16f, .85f, Ease.In)))
        .State(Behind, new Clip(.16f).Fade("Content", (0, 1), (.16f, 0)))
        .Transition(Away, "Comes", duration: 0, Condition.True(MenuPanel.IsShown))
        .Transition("Comes", "Leaves", duration: .05f, Condition.False(MenuPanel.IsShown))
        .Transition("Comes", Here, duration: 0, Condition.Played())
        .Transition(Here, "Leaves", duration: 0, Condition.False(MenuPanel.IsShown))
        .Transition(Here, Behind, duration: 0, Condition.True(MenuPanel.IsDived))
        .Transition(Here, Behind, duration: 0, Condition.True(MenuPanel.IsInSequence))
        .Transition(Behind, Here, duration: .16f, Condition.False(MenuPanel.IsDived), Condition.False(MenuPanel.IsInSequence))
        .Transition("Leaves", "Comes", duration: 0, Condition.True(MenuPanel.IsShown))
        .Transition("Leaves", Away, duration: 0, Condition.Played());

    [Template(ShopPurchaseModal.Template)]
    static void Purchase(TemplateNode node)
    {
        node.Canvas(ScreenLayer.Windows);
        node.Add<CameraDepthSorterCanvas>();
        var group = node.Add<CanvasGroup>();
        var animator = node.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (machine, true));
        // Starts hidden, as in Away, until the clip of Comes shows it.
        var content = node.Child("Content", active: false).KeepInSafeArea();
        content.Add<CanvasGroup>();
        content.Child("Night").DarkenBackground();
        var window = content.Child("Window").StretchingArea(62, 260, 1000, ShopPurchaseModal.FullHeight).Centered();
        var panel = node.Add<PurchaseWindow>(panel =>
        {
            (panel.PanelAnimator, panel.interactionGroup, panel.MainPanel) = (animator, group, window.UIRect);
            (panel.ActiveStateName, panel.InactiveStateName, panel.DivingStateName, panel.SequenceStateName) = (Here, Away, Behind, Behind);
        });
        var modal = node.Add<ShopPurchaseModal>(modal => modal.Panel = panel);
        Offer(window.Modal("", 66), modal);
        window.Child("Close").Rect(Anchor.TopRight, 46, 54, 132, 132).RoundButton("kit/icons/close", KitColor.Coral).Calls.Add(modal.ClosePurchaseModal);
    }

    static void Offer(TemplateNode window, ShopPurchaseModal modal)
    {
        // The title isn't created here: the node passed in must already have a child of this name
        // that holds a Label.
        modal.titleText = window.Object.Transform.Find("Title")!.Object.Get<Label>()!;
        var banner = window.Child("Banner").Rect(Anchor.Top, 0, -140, 960, 277);
        banner.Add<BannerPlace>();
        modal.bannerArea = banner.UIRect;
        var preview = window.Child("Preview").Rect(Anchor.Top, -5, -106, 330, 330);
        preview.Child("Glow").Fill(-60, -60, -60, -60).Picture("kit/fx/glow_white").Color = Color.White.WithAlpha(.5f);
        preview.Add<TouchArea>();
        preview.Add<Button>(button => button.Moves = false).Calls.Add(modal.OnPreviewClick);
        (modal.previewCompHandle, modal.previewAvatarArea) = (preview.Object, preview.Child("Icon").Fill(50, 50, 50, 50).UIRect);
        modal.descriptionText = window.Child("Text").Rect(Anchor.Top, 0, -424, 900, 94).Text("", TextStyles.Body with { Size = 40 });
        modal.descriptionText.Wrap = true;

        // The insets keep the list clear of its neighbours: the text above ends at 424 + 94 = 518,
        // before 526, and the hint below reaches up to 240 + 70 = 310, under 320.
        var list = window.Child("List").Fill(0, 526, 0, 320);
        var rows = list.ScrollColumn(16);
        (modal.itemListCompHandle, modal.ModalScrollView) = (list.Object, list.Object.Get<ScrollView>()!);
        modal.shopModalListItemTemplate = Row(rows.Child("Row").PreferredSize(900, 180));

        modal.hintText = window.Child("Hint").Rect(Anchor.Bottom, 0, 240, 860, 70).Text("", TextStyles.Label);
        modal.ConfirmButtonParent = modal.buttonHighlightRect = window.Child("Price").Rect(Anchor.Bottom, 0, 36, 900, 190).UIRect;
    }

    static ShopModalListItem Row(TemplateNode node)
    {
        var rowButton = node.MakeTappable();
        var well = node.Child("Picture").Rect(Anchor.TopLeft, 18, -16, 140, 136).Well();
        var name = node.Child("Name").Rect(Anchor.TopLeft, 192, -16, 470, 136).Text("", TextStyles.Body with { Size = 42, Fill = Color.White }, TextAlign.Left);
        name.Wrap = true;
        var count = node.Child("Count").Rect(Anchor.TopRight, -36, -40, 136, 88).Text("", TextStyles.Display(52) with { Fill = Color.FromHex("#FFE9A8") }, TextAlign.Right);
        // In the row's width of 900 the name ends at 192 + 470 = 662, this icon spans 664 to 724
        // and the count 728 to 864, so widening one means moving the others.
        var info = node.Child("Info").Rect(Anchor.TopRight, -176, -54, 60, 60);
        info.Picture("kit/icons/info");
        var row = node.Add<ShopModalListItem>(row =>
            (row.nameText, row.countText, row.spriteArea, row.infoSign) = (name, count, well.Child("Icon").Fill(9, 6, 9, 8).UIRect, info.Object));
        rowButton.Calls.Add(row.OnClick);
        return row;
    }
}
