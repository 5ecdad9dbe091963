using Vell.Framework.Online;

namespace Vell.Game.Online;

/// <summary>
/// Calculates how much energy a hero has regained since a reading. Points are added at fixed times that all heroes share, so the first one may come early.
/// </summary>
public sealed class EnergyMeterService : Component
{
    [Inject] readonly ITimeService timeService = null!;
    [Inject] readonly GameConstantsScriptable constants = null!;

    /// <param name="energy">The energy that was stored, with the time of the reading.</param>
    public EnergyReading CalculateEnergy(EnergySetting energy)
    {
        double interval = constants.EconomyScriptable.EnergyRegenIntervalSeconds;
        long intervalTicks = (long)Math.Round(interval * TimeSpan.TicksPerSecond);
        // The last of the shared times before the reading.
        long lastRegenTicks = energy.EnergyAtTimestamp.TimestampUtc.Ticks / intervalTicks * intervalTicks;
        long elapsed = Math.Max(0, timeService.CurrentGlobalUTCDateTime.Ticks - lastRegenTicks);

        int storedEnergy = Math.Min(energy.MaxEnergy, energy.EnergyAtTimestamp.EnergyAmount);
        double regainedEnergy = new TimeSpan(elapsed).TotalSeconds / interval;
        int amount = storedEnergy + (int)MathF.Floor((float)Math.Min(energy.MaxEnergy - storedEnergy, regainedEnergy));
        double secondsUntilNext = (1 - (regainedEnergy - Math.Truncate(regainedEnergy))) * interval;
        return new(amount, energy.MaxEnergy, TimeSpan.FromMilliseconds(Math.Round(secondsUntilNext * 1000)));
    }
}
