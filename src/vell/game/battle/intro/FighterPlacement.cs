using Vell.Game.WorldMap;

namespace Vell.Game.Battle;

/// <summary>Makes a fighter of each alien and leaves it, inactive, at the home of its side.</summary>
public sealed class FighterPlacement(
    VellCharacterBattleManager characterBattleManager, VellCharacterContainer characterContainer, Battlefield battlefield)
{
    public void PlaceTeam(EncounterTeam team, Side side)
    {
        float home = battlefield.BattleFieldLength / 2 * (side == Side.Left ? -1 : 1);
        foreach (var recipe in team.Aliens)
        {
            var fighter = characterBattleManager.AddCharacter(recipe, side);
            fighter.Side = side;
            fighter.Transform.SetParent(characterContainer.Transform);
            fighter.Transform.LocalPosition = new(home, 0, 0);
            fighter.Object.SetActive(false);
        }
    }
}
