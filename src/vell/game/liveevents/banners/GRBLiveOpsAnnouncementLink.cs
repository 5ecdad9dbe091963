namespace Vell.Game.LiveEvents;

/// <summary>Where an announcement leads whoever engages with it.</summary>
public sealed class GRBLiveOpsAnnouncementLink
{
    public LiveOpsAnnouncementType AnnouncementType;
    public string Url = "";

    /// <summary>The shop's tab to open, and the offer to point out there; either may be empty.</summary>
    public string StoreTabOverride = "";
    public string StorePurchaseIdOverride = "";
}

public enum LiveOpsAnnouncementType
{
    GoToIAPStore = 0,

    /// <summary>Without an address the button only closes the announcement.</summary>
    GoToUrl = 5,
    GoToTournamentScreen = 10,

    /// <summary>There is no button.</summary>
    DismissWithNoAction = 15,
}
