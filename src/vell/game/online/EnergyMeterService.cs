using Vell.Framework.Online;

namespace Vell.Game.Online;

/// <summary>
/// Calculates how much energy a hero has regained since a reading. Points are added at fixed times that all heroes share, so the first one may come early.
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

        int storedEnergy = Math.Min(cfg.MaxEnergy, cfg.EnergyAtTimestamp.EnergyAmount);
        double regainedEnergy = new TimeSpan(elapsed).TotalSeconds / interval;
        int amount = storedEnergy + (int)MathF.Floor((float)Math.Min(cfg.MaxEnergy - storedEnergy, regainedEnergy));
        double secondsUntilNext = (1 - (regainedEnergy - Math.Truncate(regainedEnergy))) * interval;
        return new(amount, cfg.MaxEnergy, TimeSpan.FromMilliseconds(Math.Round(secondsUntilNext * 1000)));
    }
}
