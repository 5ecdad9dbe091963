using Vell.Framework.Localization;
using Vell.Game.Online;

namespace Vell.Game.Menu;

/// <summary>Explains what an account is for. The text differs for the server within the game, whose accounts can't be used on other devices.</summary>
public sealed class AccountSubtitle : Component
{
    [Authored] public Label label = null!;

    [Inject] readonly LocalizationHelper localizationHelper = null!;
    [InjectOptional] readonly ServerAddress? server;

    protected override void Start() =>
        label.Text = UIText.Online(server is { IsInProcess: true } ? "panel_cloud_account_alone_subtitle" : "panel_cloud_account_subtitle").Localize(localizationHelper);
}
