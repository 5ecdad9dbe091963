using Vell.Framework.Online;

namespace Vell.Game.Shop;

/// <summary>The gifts in the current live content.</summary>
public sealed class VellScheduledGiftBoxDatabase
{
    readonly OrderedDictionary<string, IGiftBox> boxes = [];
    readonly ITimeService timeService;

    public VellScheduledGiftBoxDatabase(IEnumerable<IGiftBox> giftBoxes, ITimeService timeService)
    {
        this.timeService = timeService;
        foreach (var box in giftBoxes)
        {
            if (boxes.Remove(box.GiftID))
                Snitch.LogWarning($"Already added a gift box with id '{box.GiftID}' to the database. New one will overwrite previous.");
            boxes.Add(box.GiftID, box);
        }
    }

    /// <summary>The gifts that haven't expired, including those that the player has claimed.</summary>
    public IEnumerable<IGiftBox> AllAvailableGiftBoxes =>
        boxes.Values.Where(box => box.Expiry is not { } expiry || expiry.Time >= timeService.CurrentGlobalUTCDateTime);

    /// <summary>Also returns gifts that have expired. Null if the id is unknown.</summary>
    public IGiftBox? GetGiftBox(string giftID) => boxes.GetValueOrDefault(giftID);
}
