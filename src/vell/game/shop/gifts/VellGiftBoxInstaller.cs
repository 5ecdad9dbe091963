/*
 * Turns the gift boxes in the bundles of live content into a database, and binds it along with the
 * inbox.
 */
using Vell.Framework.Online;

namespace Vell.Game.Shop;

public sealed class VellGiftBoxInstaller(LiveOpsPayloadCollection payloads, ITimeService timeService) : Installer
{
    public override void InstallBindings()
    {
        // Read once, so that all expiry times refer to the same moment.
        var now = timeService.CurrentGlobalUTCDateTime;
        var boxes = from payload in payloads.OrderedPayloads
                    from box in payload.MainBundle.LoadAll<GiftBoxScriptable>()
                    select new ScheduledGiftBox(box, payload.MainBundle.Meta.GetNextUnavailableTimeUTC(now) is { } end ? new(end) : null);
        Container.Bind<VellScheduledGiftBoxDatabase>().ToInstance(new(boxes, timeService));
        Container.Bind<VellGiftInbox>().Single();
    }
}
