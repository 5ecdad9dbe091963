namespace Vell.Game.Services;

/// <summary>What becomes of the save when the game starts. All but the first wipe it.</summary>
public enum SaveProfileOption
{
    UseExistingSave = 0,
    StartFromBeginning = 1,
    StartAfterTutorial = 2,
    StartAfterFirstCombat = 3,
}

public interface ISaveProfileOptionProvider
{
    SaveProfileOption SaveProfileOption { get; }
}
