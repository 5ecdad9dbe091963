namespace Vell.Game.LiveEvents;

/// <summary>Where an announcement leads the player.</summary>
public sealed class GRBLiveOpsAnnouncementLink
{
    public LiveOpsAnnouncementType AnnouncementType;
    public string Url = "";

    /// <summary>The shop tab to open and the offer to highlight there. Either may be empty.</summary>
    public string StoreTabOverride = "";
    public string StorePurchaseIdOverride = "";
}

public enum LiveOpsAnnouncementType
{
    GoToIAPStore = 0,

    /// <summary>Without a URL the button only closes the announcement.</summary>
    GoToUrl = 5,
    GoToTournamentScreen = 10,

    /// <summary>The announcement has no button.</summary>
    DismissWithNoAction = 15,
}
