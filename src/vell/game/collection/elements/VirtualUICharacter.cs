namespace Vell.Game.Collection;

/// <summary>Provides the stars and the level of a fighter that the player doesn't own. Not used by the game.</summary>
public sealed class VirtualUICharacter : ITierProvider, ILevelProvider
{
    public event Action<int>? OnTierUpdate;
    public event Action<int>? OnLevelUpdate;

    public int CurrentTier
    {
        get;
        set
        {
            field = value;
            OnTierUpdate?.Invoke(value);
        }
    }

    public int CurrentLevel
    {
        get;
        set
        {
            field = value;
            OnLevelUpdate?.Invoke(value);
        }
    }
}
