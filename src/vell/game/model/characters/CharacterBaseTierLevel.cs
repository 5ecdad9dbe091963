namespace Vell.Game.Model;

public interface ICharacterBaseTierLevel
{
    ICharacterBase? CharacterBase { get; }
    int StarTier { get; }
    int Level { get; }

    /// <summary>The level of each boost slot. If null, all slots are at level 0.</summary>
    List<int>? BoostLevels { get; }
}

/// <summary>A hero at a star tier and level, with the levels of its boosts.</summary>
public sealed class CharacterBaseTierLevel : ICharacterBaseTierLevel
{
    public CharacterBaseScriptable? CharacterBase;
    public int StarTier;
    public int Level;
    public List<int>? BoostLevels = [0];

    public CharacterBaseTierLevel() { }

    /// <summary>Keeps a reference to the list. A base that isn't an asset is dropped.</summary>
    public CharacterBaseTierLevel(ICharacterBase? characterBase, int starTier, int level, List<int>? boostLevels) =>
        (CharacterBase, StarTier, Level, BoostLevels) = (characterBase as CharacterBaseScriptable, starTier, level, boostLevels);

    ICharacterBase? ICharacterBaseTierLevel.CharacterBase => CharacterBase;
    int ICharacterBaseTierLevel.StarTier => StarTier;
    int ICharacterBaseTierLevel.Level => Level;
    List<int>? ICharacterBaseTierLevel.BoostLevels => BoostLevels;
}
