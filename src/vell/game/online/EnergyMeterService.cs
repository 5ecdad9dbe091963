using Vell.Framework.Online;

namespace Vell.Game.Online;

/// <summary>
/// Reckons how much energy has come back since a reading. Points arrive at fixed times that all heroes share, so the first one after a
/// reading may come early.
/// </summary>
public sealed class EnergyMeterService : Component
{
    [Inject] readonly ITimeService timeService = null!;
    [Inject] readonly GameConstantsScriptable constants = null!;

    public EnergyReading CalculateEnergy(EnergySetting cfg)
    {
        double interval = constants.EconomyScriptable.EnergyRegenIntervalSeconds;
        long ticks = (long)Math.Round(interval * TimeSpan.TicksPerSecond);
        long anchor = cfg.EnergyAtTimestamp.TimestampUtc.Ticks / ticks * ticks;
        long elapsed = Math.Max(0, timeService.CurrentGlobalUTCDateTime.Ticks - anchor);

        int stored = Math.Min(cfg.MaxEnergy, cfg.EnergyAtTimestamp.EnergyAmount);
        double regained = new TimeSpan(elapsed).TotalSeconds / interval;
        int amount = stored + (int)MathF.Floor((float)Math.Min(cfg.MaxEnergy - stored, regained));
        double untilNext = (1 - (regained - Math.Truncate(regained))) * interval;
        return new(amount, cfg.MaxEnergy, TimeSpan.FromMilliseconds(Math.Round(untilNext * 1000)));
    }
}
