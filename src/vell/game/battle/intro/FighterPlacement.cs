using Vell.Game.WorldMap;

namespace Vell.Game.Battle;

/// <summary>Creates a fighter for each alien and places it, inactive, at the home of its side.</summary>
public sealed class FighterPlacement(
    VellCharacterBattleManager characterBattleManager, VellCharacterContainer characterContainer, Battlefield battlefield)
{
    public void PlaceTeam(EncounterTeam team, Side side)
    {
        float homeX = battlefield.BattleFieldLength / 2 * (side == Side.Left ? -1 : 1);
        foreach (var recipe in team.Aliens)
        {
            var fighter = characterBattleManager.AddCharacter(recipe, side);
            fighter.Side = side;
            fighter.Transform.SetParent(characterContainer.Transform);
            fighter.Transform.LocalPosition = new(homeX, 0, 0);
            fighter.Object.SetActive(false);
        }
    }
}
