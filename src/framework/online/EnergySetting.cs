namespace Vell.Framework.Online;

/// <summary>The amount of energy at a given time.</summary>
public readonly record struct EnergyAtTimestamp(DateTime TimestampUtc, int EnergyAmount);

/// <summary>The last known energy and its maximum, from which the current energy is calculated.</summary>
public readonly record struct EnergySetting(EnergyAtTimestamp EnergyAtTimestamp, int MaxEnergy);

/// <summary>The current energy and the time until the next point is regained.</summary>
public readonly record struct EnergyReading(int EnergyAmount, int MaxEnergy, TimeSpan TimeUntilRegen);
