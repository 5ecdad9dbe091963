using Vantrel.DateAndTime;
using Vell.Framework.Online;

namespace Vell.Game.Shop;

public sealed class VellGiftBoxInstaller(LiveOpsPayloadCollection payloads, ITimeService timeService) : Installer
{
    public override void InstallBindings()
    {
        var now = timeService.CurrentGlobalUTCDateTime;
        var boxes = from payload in payloads.OrderedPayloads
                    from box in payload.MainBundle.LoadAll<GiftBoxScriptable>()
                    select new ScheduledGiftBox(box, GetExpiry(box, payload.MainBundle, now));
        Container.Bind<VellScheduledGiftBoxDatabase>().ToInstance(new(boxes, timeService));
        Container.Bind<VellGiftInbox>().Single();
    }

    static ExpiryTime? GetExpiry(GiftBoxScriptable box, ILiveOpsAssetBundle bundle, DateTime now)
    {
        var end = box.ClaimMode == GiftBoxClaimMode.OnceDaily ? DateTimeHelper.EndOfDay(now) : bundle.Meta.GetNextUnavailableTimeUTC(now);
        return end is { } time ? new(time) : null;
    }
}
