namespace Vell.Game.Battle;

/// <summary>What an effect zone does to those who stand in it.</summary>
public interface IBaseEffect
{
    void DoAction(VellCharacterBattleController target);
}
