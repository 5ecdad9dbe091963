using R3;

namespace Vell.Game.LiveEvents;

/// <summary>Shows the text with the same placement id, or an empty text if there is none.</summary>
public sealed class LiveOpsBannerText : Component
{
    [Authored] public Label Text = null!;
    [Authored] public string PlacementId = "";

    [Inject] readonly List<LocalizedAnnouncementTextPlacement> placements = [];

    IDisposable? subscription;

    protected override void Activated()
    {
        Text.Text = "";
        subscription = placements.Find(placement => placement.PlacementId == PlacementId)?.Text.Subscribe(text => Text.Text = text);
    }

    protected override void Deactivated() => subscription?.Dispose();
}
