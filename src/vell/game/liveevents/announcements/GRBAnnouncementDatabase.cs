namespace Vell.Game.LiveEvents;

/// <summary>The announcements of one visit of the menu.</summary>
public sealed class GRBAnnouncementDatabase
{
    public GRBAnnouncementDatabase(List<AnnouncementInfo> announcements)
    {
        foreach (var announcement in announcements)
        {
            if (Announcements.ContainsKey(announcement.Id)) Snitch.LogWarning($"Duplicate announcement id '{announcement.Id}'");
            Announcements[announcement.Id] = announcement;
        }
        OrderedAnnouncements = new(Announcements.Values.OrderByDescending(static announcement => announcement.Priority));
    }

    public OrderedDictionary<string, AnnouncementInfo> Announcements { get; set; } = [];

    /// <summary>Sorted by priority, the highest first. An announcement is dequeued when it is shown.</summary>
    public Queue<AnnouncementInfo> OrderedAnnouncements { get; set; }
}
