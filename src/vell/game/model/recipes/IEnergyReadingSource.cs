using Vell.Framework.Online;

namespace Vell.Game.Model;

/// <summary>Where a hero's energy is read.</summary>
public interface IEnergyReadingSource
{
    EnergyReading EnergyReading { get; }
}
