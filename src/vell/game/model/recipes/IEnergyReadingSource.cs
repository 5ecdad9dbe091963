using Vell.Framework.Online;

namespace Vell.Game.Model;

/// <summary>Provides the current energy of a hero.</summary>
public interface IEnergyReadingSource
{
    EnergyReading EnergyReading { get; }
}
