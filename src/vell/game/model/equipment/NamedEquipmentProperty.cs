namespace Vell.Game.Model;

/// <summary>A property of a boost with the power it has at some level.</summary>
public struct NamedEquipmentProperty
{
    public string Identifier;
    public int Power;
}
