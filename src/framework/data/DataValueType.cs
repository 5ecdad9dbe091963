namespace Vell.Framework.Data;

/// <summary>The types of a <see cref="DataValue"/>. The numbers are stored in save files and must never change.</summary>
public enum DataValueType : byte
{
    Bool = 1,
    Int64 = 5,
    Float64 = 8,
    String = 12,
    DataContainer = 18,
    BoolList = 21,
    Int64List = 25,
    Float64List = 28,
    StringList = 32,
    DataContainerList = 38,
    EmptyList = 50,
}
