using Vell.Framework.Localization;
using Vell.Game.Online;
using Vell.Game.Profile;

namespace Vell.Game.Menu;

/// <summary>The tab with the player's settings and all that is about the game itself.</summary>
public sealed class NavigableOptionsPanel : NavigablePanel
{
    [Authored] public DropDown autosell = null!;
    [Authored] public Label version = null!;

    [Inject] readonly CreditsPanel.Factory creditsFactory = null!;
    [Inject] readonly MessageModal.Factory messageFactory = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;
    [Inject] readonly PersistantPreferenceManager preferences = null!;
    [Inject] readonly IRuntimeBuildVersion buildVersion = null!;
    [Inject] readonly PlayerSessionInitResult session = null!;

    DepthPanel? depthPanel;

    public void OpenCredits() => Dive(creditsFactory.Create(EndDive));
    public void OpenPrivacyPolicy() => messageFactory.Create(Localize("panel_data_privacy_text"));

    protected override void Initialized()
    {
        base.Initialized();
        foreach (var type in Enum.GetValues<AutosellType>()) autosell.Add(Localize(type.GetLocalizedID()));
        autosell.SelectedIndex = (int)preferences.EnableAutosellAlien;
        autosell.OnChanged += index => preferences.EnableAutosellAlien = (AutosellType)index;
        version.Text = session.UserID == null ? $"Vell {buildVersion.BuildVersionString}" : $"Vell {buildVersion.BuildVersionString}  •  {session.UserID}";
    }

    protected override void AfterInactivation(PanelDeactivationContext context)
    {
        base.AfterInactivation(context);
        preferences.SaveValuesIfDirty();
    }

    void Dive(DepthPanel panel)
    {
        depthPanel = panel;
        panel.SetActive(true);
        SetDive(true);
    }

    void EndDive()
    {
        SetDive(false);
        depthPanel?.SetActive(false);
        depthPanel = null;
    }

    string Localize(string key) => localizationHelper.GetLocalizedString(key, nameof(LocalizedTextCategory.menu));
}
