namespace Vell.Framework.Online;

/// <summary>An amount of energy as it was at some time.</summary>
public readonly record struct EnergyAtTimestamp(DateTime TimestampUtc, int EnergyAmount);

/// <summary>What the energy of today is reckoned from.</summary>
public readonly record struct EnergySetting(EnergyAtTimestamp EnergyAtTimestamp, int MaxEnergy);

/// <summary>The energy at this moment.</summary>
public readonly record struct EnergyReading(int EnergyAmount, int MaxEnergy, TimeSpan TimeUntilRegen);
