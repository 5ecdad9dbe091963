namespace Vell.Game.Battle;

/// <summary>Something that an effect zone does to the fighters that stand in it.</summary>
public interface IBaseEffect
{
    void DoAction(VellCharacterBattleController target);
}
