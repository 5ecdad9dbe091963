using System.Text;
using Vell.Framework.Data;
using Vell.Server.Storage;

namespace Vell.Server.Players;

/// <summary>
/// Everything that one player owns and has done. Each record, such as an alien, has a kind and an ID. The kinds are keys of the profile that the
/// game receives when it starts. Must be used within a database transaction.
/// </summary>
public sealed class PlayerProfile(Database database, string account)
{
    public const string Currencies = "currencies", Characters = "characters", Aliens = "aliens", LootBoxes = "lootBoxes",
        MapProgress = "mapProgress", CustomItems = "customItems", UserTags = "userTags", KeyValues = "customDataStore";

    /// <summary>The kind for values that exist only once. Their ID is their key in the profile.</summary>
    const string Single = "";
    public const string EquippedCharacters = "equippedCharacters", EquippedAliens = "equippedAliens", EquippedLootBox = "equippedLootBox",
        BirthDate = "birthDate";

    /// <summary>Returns a copy of the record, or null if there is none.</summary>
    public MutableDataContainer? Find(string kind, string id) => database.Read(
        "SELECT data FROM record WHERE account = $1 AND kind = $2 AND id = $3", static row => ParseData(row.GetString(0)), account, kind, id).FirstOrDefault();

    public List<MutableDataContainer> FindAll(string kind) => database.Read(
        "SELECT data FROM record WHERE account = $1 AND kind = $2 ORDER BY number", static row => ParseData(row.GetString(0)), account, kind);

    /// <summary>Inserts or updates a record.</summary>
    public void Save(string kind, string id, IDataContainer data) => database.Run(
        "INSERT INTO record (account, kind, id, data) VALUES ($1, $2, $3, $4) ON CONFLICT DO UPDATE SET data = excluded.data", account, kind, id, data.ToJSON());

    public bool Remove(string kind, string id) =>
        database.Run("DELETE FROM record WHERE account = $1 AND kind = $2 AND id = $3", account, kind, id) > 0;

    /// <summary>Returns the number of records of the most frequent kind.</summary>
    public int CountLargestKind() => database.Read(
        "SELECT count(*) AS things FROM record WHERE account = $1 GROUP BY kind ORDER BY things DESC LIMIT 1", static row => row.GetInt32(0), account).FirstOrDefault();

    /// <summary>Returns the total size in bytes, of one kind or of the whole profile.</summary>
    public long GetSize(string? kind = null) => database.Read(
        "SELECT coalesce(sum(octet_length(id) + octet_length(data)), 0) FROM record WHERE account = $1 AND kind = coalesce($2, kind)",
        static row => row.GetInt64(0), account, kind)[0];

    /// <summary>In bytes. 0 if there is no such record.</summary>
    public int GetSize(string kind, string id) => database.Read(
        "SELECT octet_length(id) + octet_length(data) FROM record WHERE account = $1 AND kind = $2 AND id = $3",
        static row => row.GetInt32(0), account, kind, id).FirstOrDefault();

    /// <inheritdoc cref="GetSize(string, string)"/>
    public static int GetSize(string id, IDataContainer data) => Encoding.UTF8.GetByteCount(id) + Encoding.UTF8.GetByteCount(data.ToJSON()!);

    public DataValue? FindSingle(string key) => Find(Single, key)?.GetDataValue(key);

    public void SaveSingle(string key, DataValue value)
    {
        var data = new MutableDataContainer();
        data.SetValue(key, value);
        Save(Single, key, data);
    }

    public void RemoveSingle(string key) => Remove(Single, key);

    public void SetTag(string tag)
    {
        var (id, data) = DescribeTag(tag);
        Save(UserTags, id, data);
    }

    /// <param name="tag">"name" or "name:value". The latter replaces an earlier tag with the same name.</param>
    public static (string Id, IDataContainer Data) DescribeTag(string tag)
    {
        var data = new MutableDataContainer();
        data.SetValue(UserTags, tag);
        int colon = tag.IndexOf(':');
        return (colon > 0 && colon < tag.Length - 1 ? tag[..colon] : tag, data);
    }

    /// <summary>Returns the kind and the JSON of all records, in the order in which they were added.</summary>
    public List<(string Kind, string Data)> ReadAll() => database.Read(
        "SELECT kind, data FROM record WHERE account = $1 ORDER BY number", static row => (row.GetString(0), row.GetString(1)), account);

    /// <summary>Creates the profile that the game receives. Can be called outside a transaction.</summary>
    public static MutableDataContainer ToContainer(List<(string Kind, string Data)> rows)
    {
        var profile = new MutableDataContainer();
        foreach (var records in rows.GroupBy(static row => row.Kind, static row => ParseData(row.Data)))
        {
            if (records.Key == Single) AddAll(profile, records);
            else if (records.Key == UserTags) profile.SetValue(UserTags, records.Select(static tag => tag.GetStringValue(UserTags, "")).ToList());
            else if (records.Key == KeyValues) profile.SetValue(KeyValues, AddAll(new(), records));
            else profile.SetValue(records.Key, records.ToList<IMutableDataContainer>());
        }
        return profile;
    }

    static MutableDataContainer AddAll(MutableDataContainer target, IEnumerable<IDataContainer> sources)
    {
        foreach (var source in sources) target.SetAllValuesFrom(source);
        return target;
    }

    static MutableDataContainer ParseData(string json) => MutableDataContainer.JSONToMutableDataContainer(json)!;
}
