namespace Vell.Game.Services;

/// <summary>Specifies what happens to the save file when the game starts. All options except the first delete it.</summary>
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
