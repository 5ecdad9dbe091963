using Vell.Framework.Online;

namespace Vell.Arena;

/// <summary>On one side of the panel, beside a context of its own: tells everything below how rested the hero is.</summary>
public sealed class LaunchHero : InstallerComponent, IEnergyReadingSource
{
    public IEnergyReadingSource? Hero { get; set; }
    public EnergyReading EnergyReading => Hero?.EnergyReading ?? default;

    public override void InstallBindings() => Container.Bind<IEnergyReadingSource>().ToInstance(this);
}
