/*
 * Builds the account screens in code: the account overview, the password screen, and the login
 * both as a full screen and as a window. Each template method creates the nodes, fills the
 * authored fields of its component and connects any buttons to their handlers. AddTitle, AddPanel,
 * AddLogin and AddField hold what several of these share, so a change there affects all their
 * callers. Vertical positions are fixed distances from the top, so a taller element means moving
 * those below it.
 */
namespace Vell.Game.Menu;

static class AccountTemplates
{
    static readonly TextStyle bodyStyle = TextStyles.Body with { Size = 42 };

    [Template(CloudAccountPanel.Template)]
    static void CloudAccount(TemplateNode node)
    {
        var account = node.DepthScreen<CloudAccountPanel>(out var safeArea, out var body);
        AddTitle(safeArea);
        var panel = AddPanel(body, 1330);
        panel.Child("Glow").Rect(Anchor.Top, 0, -24, 600, 600).Picture("kit/fx/glow_amber").Color = Color.White.WithAlpha(.6f);
        // Both images take the same place, and CloudAccountPanel.UpdateSecure shows one while it
        // hides the other.
        account.accountStatusImageUnsecure = AddStatusImage("insecure");
        account.accountStatusImageSecure = AddStatusImage("secure");
        account.accountStatusTitle = panel.Child("Title").Strip(Anchor.Top, 90, -450, 50, 50).Text("", TextStyles.Display(58) with { Fill = Color.FromHex("#FFE9A8") });
        account.accountStatusTitle.UpperCase = true;
        account.accountStatusText = panel.Child("Text").Strip(Anchor.Top, 120, -546, 90, 90).Paragraph("", bodyStyle);
        account.accountIdentifierTitle = panel.Child("IdTitle").Strip(Anchor.Top, 60, -690, 62, 62).Text(UIText.Online("panel_cloud_account_id"), TextStyles.Label, TextAlign.Left);
        var id = panel.Child("Id").Strip(Anchor.Top, 128, -752, 54, 54);
        id.Frame("kit/frames/text_field");
        // The whole field is the button, so a tap anywhere on it copies the identifier, not just
        // one on the icon.
        id.Add<Button>().Calls.Add(account.CopyIdentifier);
        account.accountIdentifierText = id.Child("Text").Fill(40, 0, 130, 0).Text("", TextStyles.Counter with { Size = 50 }, TextAlign.Left);
        id.Child("Icon").Rect(Anchor.Right, -37, 0, 74, 74).Picture("kit/icons/copy");
        var password = panel.Child("Password").Strip(Anchor.Top, 164, -930, 54, 54).Button(KitColor.Amber, "", "kit/icons/key", 54, 96);
        password.Calls.Add(account.OpenPassword);
        // The button creates its label itself, so the label is looked up among the children. The
        // caption starts empty because UpdateSecure chooses it by whether there is a password.
        account.passwordText = password.Object.GetInChildren<Label>(includeInactive: true)!;
        account.accountLinkButton = panel.Child("Link").Strip(Anchor.Top, 150, -1122, 54, 54)
            .Button(KitColor.Violet, UIText.Online("panel_cloud_account_link_button"), "kit/icons/link", 46, 86);
        account.accountLinkButton.Calls.Add(account.OpenAccountLink);

        SceneObject AddStatusImage(string icon)
        {
            var image = panel.Child(icon).Rect(Anchor.Top, 0, -90, 320, 320);
            image.Picture("kit/icons/" + icon);
            return image.Object;
        }
    }

    [Template(PasswordPanel.Template)]
    static void Password(TemplateNode node)
    {
        var password = node.DepthScreen<PasswordPanel>(out var safeArea, out var body);
        safeArea.ScreenTitle(UIText.Online("panel_password_title"), UIText.Online("panel_password_subtitle"));
        var panel = AddPanel(body, 1060);
        password.descriptionText = panel.Child("Text").Strip(Anchor.Top, 160, -50, 80, 80).Paragraph("", bodyStyle);
        password.passwordInputField1 = AddField(panel, 230, "panel_password_title", "key", isPassword: true);
        password.passwordInputField2 = AddField(panel, 448, "panel_password_again", "key", isPassword: true);
        password.matchText = panel.Child("Match").Strip(Anchor.Top, 80, -666, 60, 60).Text("", bodyStyle with { Fill = Color.White });
        // Only reserves the area: no button is created here, and PasswordPanel gets the bare
        // rectangle.
        password.confirmButtonArea = panel.Child("Save").Strip(Anchor.Top, 180, -810, 54, 54).UIRect;
    }

    [Template(AccountLinkPanel.Template)]
    static void AccountLink(TemplateNode node)
    {
        var link = node.DepthScreen<AccountLinkPanel>(out var safeArea, out var body);
        AddTitle(safeArea);
        link.login = AddLogin(AddPanel(body, 980));
    }

    [Template(AccountLinkModal.Template)]
    static void AccountLinkWindow(TemplateNode node)
    {
        var window = node.ModalScreen(out var animator, out var group).At(42, 480, 1041, 1100).Modal(UIText.Online("panel_cloud_account_link_button"));
        // With 110 left free, the fields get 990 of the window's 1100 in height, which is enough
        // for AddLogin, whose button ends at 910.
        var login = AddLogin(window.Child("Fields").Fill(0, 110, 0, 0));
        var modal = node.Add<AccountLinkModal>(modal =>
            (modal.modalAnimator, modal.canvasGroup, modal.login) = (animator, group, login));
        window.CloseButton().Calls.Add(modal.CloseModal);
    }

    static void AddTitle(TemplateNode safeArea)
    {
        // AccountSubtitle sets the text when the screen starts.
        var subtitle = safeArea.ScreenTitle(UIText.Menu("panel_options_account"), subtitle: "").Transform.Find("Subtitle")!.Object;
        // ScreenTitle creates the subtitle, so its node is found by name, and renaming it there
        // would break this lookup.
        subtitle.Add<AccountSubtitle>(text => text.label = subtitle.Get<Label>()!);
    }

    /// <summary>
    /// Adds the login to the node it is given, which needs a height of at least 910, as the button
    /// starts at 730 and is 180 high. Returns the component so that the caller can store it and
    /// clear it later.
    /// </summary>
    static AccountLogin AddLogin(TemplateNode panel)
    {
        panel.Child("Text").Strip(Anchor.Top, 160, -50, 80, 80).Paragraph(UIText.Online("panel_cloud_account_link_warning"), bodyStyle);
        var login = panel.Add<AccountLogin>();
        login.accountInputField = AddField(panel, 230, "panel_cloud_account_id", "id_card", isPassword: false);
        login.passwordInputField = AddField(panel, 448, "panel_password_title", "key", isPassword: true);
        // The text is "Let's go", which suits a login as well as a restart.
        panel.Child("Login").Strip(Anchor.Top, 180, -730, 54, 54).Button(KitColor.Amber, UIText.Online("modal_online_restart_confirm"), "kit/icons/link", 62)
            .Calls.Add(login.AttemptLogin);
        return login;
    }

    static TemplateNode AddPanel(TemplateNode body, float height) => body.Child("Panel").Rect(Anchor.Top, 0, -36, 1041, height).Panel();

    /// <summary>
    /// Puts a caption of 62 at a distance of y from the top and the field of 128 right below it,
    /// 190 in all. With y 230 the field ends at 420, so the next caption at 448 leaves a gap of 28.
    /// </summary>
    static TextField AddField(TemplateNode panel, float y, string title, string icon, bool isPassword)
    {
        panel.Child("FieldTitle").Strip(Anchor.Top, 60, -y, 62, 62).Text(UIText.Online(title), TextStyles.Label, TextAlign.Left);
        var field = panel.Child("Field").Strip(Anchor.Top, 128, -y - 62, 54, 54).TextField("", icon: "kit/icons/" + icon);
        field.IsPassword = isPassword;
        return field;
    }
}
