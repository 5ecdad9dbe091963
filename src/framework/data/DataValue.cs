using System.Runtime.InteropServices;

namespace Vell.Framework.Data;

/// <summary>
/// A typed value in a data container. Lists and containers aren't copied, so later changes to them also change this value.
/// </summary>
public sealed class DataValue
{
    /// <summary>The value if it is a boolean or a number.</summary>
    ValueTypeVariant valueType;

    /// <summary>The value if it is a string, a list or a container.</summary>
    readonly object? refType;

    public DataValue(bool value) => (DataType, valueType.boolValue) = (DataValueType.Bool, value);

    public DataValue(long value) => (DataType, valueType.int64Value) = (DataValueType.Int64, value);

    public DataValue(double value) => (DataType, valueType.float64Value) = (DataValueType.Float64, value);

    public DataValue(string value) : this(DataValueType.String, value) { }

    public DataValue(List<string> value) : this(DataValueType.StringList, value) { }

    public DataValue(List<bool> value) : this(DataValueType.BoolList, value) { }

    public DataValue(List<long> value) : this(DataValueType.Int64List, value) { }

    public DataValue(List<double> value) : this(DataValueType.Float64List, value) { }

    public DataValue(IMutableDataContainer value) : this(DataValueType.DataContainer, value) { }

    public DataValue(List<IMutableDataContainer> value) : this(DataValueType.DataContainerList, value) { }

    DataValue(DataValueType type, object? reference) => (DataType, refType) = (type, reference);

    public DataValueType DataType { get; set; }

    public bool IsEmptyList => DataType == DataValueType.EmptyList;

    public bool AsBool => valueType.boolValue;

    public long AsInt64 => valueType.int64Value;

    public double AsFloat64 => valueType.float64Value;

    /// <summary>Returns an integer, or a float without a fractional part: JSON writes 2.0 as 2.</summary>
    public bool TryGetInt64(out long number)
    {
        // Converting much larger numbers to long would overflow.
        const double Limit = 1L << 62;
        bool isWhole = DataType == DataValueType.Float64 && Math.Abs(AsFloat64) <= Limit && double.IsInteger(AsFloat64);
        number = isWhole ? (long)AsFloat64 : DataType == DataValueType.Int64 ? AsInt64 : default;
        return isWhole || DataType == DataValueType.Int64;
    }

    /// <summary>Returns the number, unless it is an integer that a double can't represent exactly.</summary>
    public bool TryGetFloat64(out double number)
    {
        // Rounding to double can exceed the range of long, but not of Int128.
        bool isExact = DataType == DataValueType.Int64 && (Int128)(double)AsInt64 == AsInt64;
        number = isExact ? AsInt64 : DataType == DataValueType.Float64 ? AsFloat64 : default;
        return isExact || DataType == DataValueType.Float64;
    }

    public string? AsString => refType as string;

    public IMutableDataContainer? AsDataContainer => refType as IMutableDataContainer;

    public List<bool>? AsBoolList => AsList<bool>();

    public List<long>? AsInt64List => AsList<long>();

    public List<double>? AsFloat64List => AsList<double>();

    public List<string>? AsStringList => AsList<string>();

    public List<IMutableDataContainer>? AsDataContainerList => AsList<IMutableDataContainer>();

    /// <summary>The value as an object: a boxed scalar, a string, a list or a container.</summary>
    public object? AsObject => DataType switch
    {
        DataValueType.Float64 => AsFloat64,
        DataValueType.Int64 => AsInt64,
        DataValueType.Bool => AsBool,
        _ => refType,
    };

    /// <summary>Creates an empty list of unknown element type, as found in JSON.</summary>
    public static DataValue EmptyListDataValue() => new(DataValueType.EmptyList, new List<object?>());

    public DataValue? DeepCopy() => DataType switch
    {
        DataValueType.Bool or DataValueType.Int64 or DataValueType.Float64 => new(DataType, null) { valueType = valueType },
        DataValueType.String => new(DataType, AsString),
        DataValueType.DataContainer => new(DataType, AsDataContainer?.MutableDeepCopy()),
        DataValueType.BoolList => CopyOf(AsBoolList),
        DataValueType.Int64List => CopyOf(AsInt64List),
        DataValueType.Float64List => CopyOf(AsFloat64List),
        DataValueType.StringList => CopyOf(AsStringList),
        DataValueType.DataContainerList =>
            new(DataType, AsDataContainerList?.ConvertAll<IMutableDataContainer>(element => element?.MutableDeepCopy()!)),
        DataValueType.EmptyList => EmptyListDataValue(),
        _ => null,
    };

    /// <summary>Compares values for sorting. 0 means equal. Two containers are never equal, and doubles are equal only if all their bits are.</summary>
    public int CompareTo(DataValue other)
    {
        if (DataType != other.DataType) return DataType.CompareTo(other.DataType);

        return DataType switch
        {
            // The three types share their memory, which is compared as an integer.
            DataValueType.Bool or DataValueType.Int64 or DataValueType.Float64 => AsInt64.CompareTo(other.AsInt64),
            DataValueType.String => string.CompareOrdinal(AsString, other.AsString),
            DataValueType.BoolList => Compare(AsBoolList, other.AsBoolList, Comparer<bool>.Default),
            DataValueType.Int64List => Compare(AsInt64List, other.AsInt64List, Comparer<long>.Default),
            DataValueType.Float64List => Compare(AsFloat64List, other.AsFloat64List, Comparer<double>.Default),
            DataValueType.StringList => Compare(AsStringList, other.AsStringList, StringComparer.Ordinal),
            DataValueType.EmptyList => 0,
            _ => 1,
        };
    }

    static int Compare<T>(List<T>? left, List<T>? right, IComparer<T> order)
    {
        if (left == null || right == null) return (left != null).CompareTo(right != null);
        if (left.Count != right.Count) return left.Count.CompareTo(right.Count);

        for (int i = 0; i < left.Count; i++)
        {
            int difference = order.Compare(left[i], right[i]);
            if (difference != 0) return difference;
        }
        return 0;
    }

    List<T>? AsList<T>() => refType as List<T> ?? (IsEmptyList ? [] : null);

    DataValue CopyOf<T>(List<T>? list) => new(DataType, list?.ToList());

    /// <summary>A union: all members share the same memory, and <see cref="DataType"/> says which one is valid.</summary>
    [StructLayout(LayoutKind.Explicit)]
    struct ValueTypeVariant
    {
        [FieldOffset(0)] public bool boolValue;
        [FieldOffset(0)] public long int64Value;
        [FieldOffset(0)] public double float64Value;
    }
}
