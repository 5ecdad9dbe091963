using Vell.Framework.Online;

namespace Vell.Arena;

/// <summary>Provides a hero's energy to everything below its object, which is one side of the panel and needs a context of its own.</summary>
public sealed class HeroEnergySource : InstallerComponent, IEnergyReadingSource
{
    public IEnergyReadingSource? Hero { get; set; }
    public EnergyReading EnergyReading => Hero?.EnergyReading ?? default;

    public override void InstallBindings() => Container.Bind<IEnergyReadingSource>().ToInstance(this);
}
