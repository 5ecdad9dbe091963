using System.Globalization;
using Vell.Framework.Online;

namespace Vell.Game.Menu;

/// <summary>Shows energy as a number, as a bar, and the time until there is more. Each is optional.</summary>
public sealed class DisplayEnergyReading : Component
{
    [Authored] public Label? EnergyCount;
    [Authored] public Image? EnergyMeter;
    [Authored] public Label? EnergyTimer;

    [Inject] readonly IEnergyReadingSource readingSource = null!;

    EnergyReading? shownReading;

    protected override void Frame()
    {
        var reading = readingSource.EnergyReading;
        // Whole seconds: the texts needn't be set again in every frame.
        reading = reading with { TimeUntilRegen = TimeSpan.FromSeconds(Math.Floor(reading.TimeUntilRegen.TotalSeconds)) };
        if (reading == shownReading) return;
        shownReading = reading;
        if (EnergyCount.IsAlive()) EnergyCount.Text = $"{reading.EnergyAmount}/{reading.MaxEnergy}";
        if (EnergyMeter.IsAlive()) EnergyMeter.FillAmount = reading.MaxEnergy > 0 ? (float)reading.EnergyAmount / reading.MaxEnergy : 0;
        if (EnergyTimer.IsAlive()) EnergyTimer.Text = reading.TimeUntilRegen.ToString(@"mm\:ss", CultureInfo.InvariantCulture);
    }
}
