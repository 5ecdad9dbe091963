/*
 * Each method with a Template attribute builds one window under the path that the modal class
 * declares and its factory copies. It first creates the panel, texts and buttons, then adds the
 * modal component and fills its authored fields, and last connects the buttons to that component's
 * methods. Texts left empty here are filled by the modal when it is created. Positions inside a
 * window use the same coordinates as the window itself, not offsets from its corner, so moving a
 * window means moving its contents too. The helpers at the end hold the parts that several windows
 * share.
 */
using Vell.Game.Menu;

namespace Vell.Game.Online;

/// <summary>Builds the templates of the windows about the server connection. Their children "Follower0" and so on appear a little later than the rest.</summary>
static class OnlineModalTemplates
{
    static readonly TextStyle message = TextStyles.Body with { Size = 48, Fill = Color.White };
    static readonly TextStyle details = TextStyles.Small with { Fill = Color.FromHex("#8F7FD8") };

    [Template(OnlineRetryModal.Template)]
    static void Retry(TemplateNode node)
    {
        // The window spans 560 to 1620 vertically, and everything placed below has to stay within
        // that range.
        var window = AddWindowWithAlien(node, y: 560, height: 1060, "glintail", "idle", alienX: 840, flips: true, out var animator, out var group);
        var panel = window.Child("Panel").Fill().Modal(UIText.Online("modal_online_connection_title"), 62);
        AddGlowingIcon(panel, "glow_violet", "letter", 442, 706, 240);
        panel.Child("Again").At(616, 848, 128, 128).Picture("kit/icons/retry");
        var text = AddMessage(panel, 980, 300);
        // Empty until ShowDetails writes the joined support details into it.
        var info = panel.Child("Details").At(142, 1486, 840, 60).Text("", details);
        // The component must exist before the buttons are connected, because their calls are bound
        // to this instance.
        var modal = node.Add<OnlineRetryModal>(modal =>
            (modal.modalAnimator, modal.canvasGroup, modal.textMessage, modal.extraInfo) = (animator, group, text, info));
        window.Child("Follower0").At(132, 1294, 330, 172).Button(KitColor.Violet, UIText.General("answer_no"), size: 58).Calls.Add(modal.No);
        window.Child("Follower1").At(482, 1294, 510, 172).Button(KitColor.Amber, UIText.General("answer_yes"), "kit/icons/retry", 64).Calls.Add(modal.Yes);
    }

    [Template(OnlineSyncErrorModal.Template)]
    static void SyncError(TemplateNode node)
    {
        var window = AddWindowWithAlien(node, y: 520, height: 1120, "tikkor", "lose", alienX: 300, flips: false, out var animator, out var group);
        var panel = window.Child("Panel").Fill().Modal(UIText.Online("modal_online_sync_error_title"), 62);
        AddGlowingIcon(panel, "glow_coral", "letter_torn", 427, 666, 270);
        var text = AddMessage(panel, 980, 300);
        var info = panel.Child("Details").At(142, 1506, 840, 60).Text("", details);
        var modal = node.Add<OnlineSyncErrorModal>(modal =>
            (modal.modalAnimator, modal.canvasGroup, modal.textMessage, modal.extraInfo) = (animator, group, text, info));
        // The single button calls Confirm, so this window offers no way to decline.
        window.Child("Follower0").At(182, 1304, 760, 180).Button(KitColor.Amber, UIText.Online("modal_online_restart_confirm"), "kit/icons/retry", 64)
            .Calls.Add(modal.Confirm);
    }

    [Template(OnlineGameModal.Template)]
    static void Game(TemplateNode node)
    {
        // The title is empty here because Configure sets it for each use.
        var window = node.ModalOverAll(out var animator, out var group).At(82, 590, 960, 940).Modal("", 62);
        var texts = window.Child("Texts").At(152, 712, 820, 550);
        // The column arranges the banner, spacer and texts, which is why they have preferred sizes
        // instead of positions.
        texts.Column(16, Alignment.MiddleCenter);
        var banner = texts.Child("Banner").PreferredSize(500, 300);
        banner.Child("Glow").Fill(0, -50, 0, -50).Picture("kit/fx/glow_violet", keepsShape: false).Color = new(1, 1, 1, .8f);
        banner.Child("Picture").Rect(Anchor.Center, 0, 0, 252, 252).Picture("kit/icons/sync").Object.Add<Bob>();
        // Configure shows and hides the spacer together with the banner.
        var spacer = texts.Child("Spacer").PreferredSize(820, 4);
        var intro = texts.Child("Message").Paragraph("", message);
        var secondary = texts.Child("Secondary").Paragraph("", TextStyles.Label with { Size = 40 });

        var buttons = window.Child("Follower0").At(132, 1320, 860, 164);
        // The two buttons and the gap fill the row exactly: 396 + 24 + 440 = 860. A change to one
        // width has to be balanced by the other.
        buttons.Row(24);
        var cancel = buttons.Child("Cancel").PreferredSize(396, 164).Button(KitColor.Violet, "", size: 50);
        var confirm = buttons.Child("Confirm").PreferredSize(440, 164).Button(KitColor.Amber, "", size: 50);
        // The title label is made by Modal and not returned, so it is looked up under the window.
        // That lookup has to meet it before the labels inside Texts, so keep the title ahead of
        // them in the hierarchy.
        var modal = node.Add<OnlineGameModal>(modal =>
        {
            (modal.modalAnimator, modal.canvasGroup) = (animator, group);
            (modal.titleText, modal.introDescription, modal.secondaryDescription) = (LabelOf(window.Object), intro, secondary);
            (modal.confirmText, modal.cancelText, modal.cancelButton) = (LabelOf(confirm.Object), LabelOf(cancel.Object), cancel);
            (modal.banner, modal.bannerSpacer) = (banner.Object, spacer.Object);
        });
        confirm.Calls.Add(modal.Confirm);
        cancel.Calls.Add(modal.Cancel);
    }

    [Template(OnlineAppUpdateModal.Template)]
    static void AppUpdate(TemplateNode node)
    {
        var window = node.ModalOverAll(out var animator, out var group).At(82, 500, 960, 1130).Modal(UIText.Online("panel_download_asset_title"), 60);
        AddRocketPicture(window.Child("Picture").At(112, 640, 900, 400));
        var text = AddMessage(window, 1056, 170);
        var buttons = window.Child("Follower0").At(132, 1240, 860, 338);
        // The height fits the store button and one of the others: 180 + 18 + 140 = 338. All three
        // together would take 496.
        buttons.Column(18);
        var store = buttons.Child("Store").PreferredSize(860, 180).Button(KitColor.Amber, UIText.Online("modal_app_update_button"), "kit/icons/update", 66);
        var confirm = buttons.Child("Confirm").PreferredSize(860, 140).Button(KitColor.Violet, UIText.Online("modal_online_cancel"), size: 48);
        var leave = buttons.Child("Leave").PreferredSize(860, 140).Button(KitColor.Violet, UIText.Menu("modal_leave_confirm"), "kit/icons/exit", 48);
        // Unlike the other windows, this one also hands its window rectangle to the modal.
        var modal = node.Add<OnlineAppUpdateModal>(modal =>
        {
            (modal.modalAnimator, modal.canvasGroup, modal.window, modal.descriptionText) = (animator, group, window.UIRect, text);
            (modal.storeButton, modal.confirmButton, modal.leaveButton) = (store, confirm, leave);
        });
        store.Calls.Add(modal.OpenStorePage);
        confirm.Calls.Add(modal.Confirm);
        leave.Calls.Add(modal.Leave);
    }

    [Template(OnlineInvalidCredentialsModal.Template)]
    static void InvalidCredentials(TemplateNode node)
    {
        // This window is wider than the others, 62 to 1062 instead of 82 to 1042, but keeps the
        // same centre at 562.
        var window = AddWindowWithAlien(node, y: 330, height: 1500, "bolgrum", "idle", alienX: 838, flips: true, out var animator, out var group, x: 62, width: 1000);
        var panel = window.Child("Panel").Fill().Modal(UIText.Online("modal_online_credential_error_title"), 60);
        AddGlowingIcon(panel, "glow_violet", "stranger", 452, 480, 220);
        panel.Child("Text").At(132, 730, 860, 70).Text(UIText.Online("modal_online_credential_invalid_description2"), TextStyles.Body with { Size = 44 });
        var account = AddField("Account", "panel_cloud_account_id", 830, "kit/icons/id_card");
        var password = AddField("Password", "panel_password_title", 1050, "kit/icons/key");
        // Set on the template, so that each copy hides what is typed.
        password.IsPassword = true;

        var modal = node.Add<OnlineInvalidCredentialsModal>(modal =>
        {
            (modal.modalAnimator, modal.canvasGroup) = (animator, group);
            (modal.accountInputField, modal.passwordInputField) = (account, password);
        });
        window.Child("Follower0").At(112, 1330, 900, 176).Button(KitColor.Amber, UIText.Online("modal_online_credential_invalid_button"), "kit/icons/link", 62)
            .Calls.Add(modal.LinkAccount);
        // The two lines and the dot form a divider between the two choices. The dot spans 540 to
        // 584, which leaves a gap of 38 to the lines on both sides.
        panel.Child("Left").At(172, 1558, 330, 5).Flat(Color.FromHex("#5A47BE"));
        panel.Child("Right").At(622, 1558, 330, 5).Flat(Color.FromHex("#5A47BE"));
        panel.Child("Dot").At(540, 1538, 44, 44).Picture("kit/icons/dot_full");
        window.Child("Follower1").At(112, 1614, 900, 150).Button(KitColor.Violet, UIText.Online("modal_online_new_account_confirm"), "kit/icons/tab_home", 50)
            .Calls.Add(modal.NewAccount);

        // Places the title at y and the field 70 below it. For y = 830 the title ends at 890 and
        // the field covers 900 to 1028, so the next one can start at 1050.
        TextField AddField(string name, string title, float y, string icon)
        {
            panel.Child(name + "Title").At(120, y, 880, 60).Text(UIText.Online(title), TextStyles.Label, TextAlign.Left);
            return panel.Child(name).At(112, y + 70, 900, 128).TextField("", icon: icon);
        }
    }

    /// <summary>Adds an area for a panel, with an alien that looks over its upper edge.</summary>
    /// <param name="mood">The animation that the alien plays.</param>
    static TemplateNode AddWindowWithAlien(
        TemplateNode node, float y, float height, string alien, string mood, float alienX, bool flips, out Animator animator, out CanvasGroup group,
        float x = 82, float width = 960)
    {
        var window = node.ModalOverAll(out animator, out group).At(x, y, width, height).Centered();
        // A point without size, 90 below the window's upper edge. It is added before the callers
        // add their panel, so that the panel can cover the alien's lower part.
        var alienNode = window.Child("Guest").At(alienX, y + 90, 0, 0);
        // A negative horizontal scale mirrors the alien. The callers use it for those on the right
        // side, at 838 and 840.
        alienNode.Transform.LocalScale = new(flips ? -1 : 1, 1, 1);
        alienNode.Add<SkeletonGraphic>(figure =>
            (figure.Data, figure.Scale, figure.FirstAnimation) = (node.Resources.Load<SkeletonData>("fighters/" + alien), .62f, mood));
        return window;
    }

    static void AddGlowingIcon(TemplateNode panel, string glow, string icon, float x, float y, float size)
    {
        // The glow has a fixed horizontal place with its centre at 262 + 300 = 562. An icon is
        // centred on it only if x + size / 2 gives 562 as well, as in 442 + 120.
        panel.Child("Glow").At(262, y - 70, 600, 440).Picture("kit/fx/" + glow, keepsShape: false).Color = new(1, 1, 1, .75f);
        panel.Child("Sign").At(x, y, size, size).Picture("kit/icons/" + icon);
    }

    static Label AddMessage(TemplateNode panel, float y, float height)
    {
        // The height is the room up to the first button. From 980 with 300, for example, the text
        // may reach 1280, just above buttons at 1294.
        var label = panel.Child("Message").At(142, y, 840, height).Paragraph("", message);
        label.VerticalAlign = TextVerticalAlign.Middle;
        return label;
    }

    static void AddRocketPicture(TemplateNode picture)
    {
        picture.Frame("kit/frames/panel_inset");
        var window = picture.Child("Window").Fill(8, 8, 8, 8);
        // The pictures below are larger than the frame and need this mask. With a picture at 640
        // that is 400 high, the inset leaves 648 to 1032 visible, while the rays reach from 400 to
        // 1300.
        window.Add<RectMask>();
        window.Child("Sky").Fill().Picture("kit/fx/dusk", keepsShape: false);
        window.Child("Rays").At(112, 400, 900, 900).Picture("kit/fx/rays").Color = new(1, 1, 1, .7f);
        window.Child("Ribbon").At(20, 620, 1085, 675).Picture("kit/fx/ribbon").Color = new(1, 1, 1, .95f);
        window.Child("Glow").At(362, 690, 420, 420).Picture("kit/fx/glow_amber").Color = new(1, 1, 1, .8f);
        var rocket = window.Child("Rocket").At(420, 676, 300, 300).Centered();
        rocket.Transform.LocalEulerAngles = new(0, 0, -34);
        rocket.Picture("kit/icons/update");
        // Each entry is the left edge, the upper edge and the size of a square sparkle.
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(215, 695, 50), (830, 700, 60), (740, 950, 40), (313, 923, 34)])
            window.Child("Sparkle").At(x, y, size, size).Picture("kit/fx/sparkle");
    }

    /// <summary>
    /// Inactive objects are included, so the result doesn't depend on what is visible while the
    /// template is built.
    /// </summary>
    static Label LabelOf(SceneObject widget) => widget.GetInChildren<Label>(includeInactive: true)!;
}
