using System.Text;
using Vell.Framework.Data;
using Vell.Server.Storage;

namespace Vell.Server.Players;

/// <summary>
/// What one player owns and has done: things of several kinds, each under its id. The kinds are the words of the profile that the game
/// gets when it starts. To be used within a turn of the database.
/// </summary>
public sealed class PlayerProfile(Database database, string account)
{
    public const string Currencies = "currencies", Characters = "characters", Aliens = "aliens", LootBoxes = "lootBoxes",
        MapProgress = "mapProgress", CustomItems = "customItems", UserTags = "userTags", KeyValues = "customDataStore";

    /// <summary>What there is only one of; its id is its word in the profile.</summary>
    const string Single = "";
    public const string EquippedCharacters = "equippedCharacters", EquippedAliens = "equippedAliens", EquippedLootBox = "equippedLootBox",
        BirthDate = "birthDate";

    /// <summary>A copy, or null.</summary>
    public MutableDataContainer? Find(string kind, string id) => database.Read(
        "SELECT data FROM record WHERE account = $1 AND kind = $2 AND id = $3", static row => Read(row.GetString(0)), account, kind, id).FirstOrDefault();

    public List<MutableDataContainer> All(string kind) => database.Read(
        "SELECT data FROM record WHERE account = $1 AND kind = $2 ORDER BY number", static row => Read(row.GetString(0)), account, kind);

    /// <summary>Stores what is new as well as what has changed.</summary>
    public void Save(string kind, string id, IDataContainer data) => database.Run(
        "INSERT INTO record (account, kind, id, data) VALUES ($1, $2, $3, $4) ON CONFLICT DO UPDATE SET data = excluded.data", account, kind, id, data.ToJSON());

    public bool Remove(string kind, string id) =>
        database.Run("DELETE FROM record WHERE account = $1 AND kind = $2 AND id = $3", account, kind, id) > 0;

    /// <summary>How many things there are of the kind with the most.</summary>
    public int CountLargestKind() => database.Read(
        "SELECT count(*) AS things FROM record WHERE account = $1 GROUP BY kind ORDER BY things DESC LIMIT 1", static row => row.GetInt32(0), account).FirstOrDefault();

    /// <summary>In bytes: everything, or only one kind of things.</summary>
    public long GetSize(string? kind = null) => database.Read(
        "SELECT coalesce(sum(octet_length(id) + octet_length(data)), 0) FROM record WHERE account = $1 AND kind = coalesce($2, kind)",
        static row => row.GetInt64(0), account, kind)[0];

    /// <summary>In bytes; 0 when there is no such thing.</summary>
    public int GetSize(string kind, string id) => database.Read(
        "SELECT octet_length(id) + octet_length(data) FROM record WHERE account = $1 AND kind = $2 AND id = $3",
        static row => row.GetInt32(0), account, kind, id).FirstOrDefault();

    /// <inheritdoc cref="GetSize(string, string)"/>
    public static int GetSize(string id, IDataContainer data) => Encoding.UTF8.GetByteCount(id) + Encoding.UTF8.GetByteCount(data.ToJSON()!);

    public DataValue? FindSingle(string word) => Find(Single, word)?.GetDataValue(word);

    public void SaveSingle(string word, DataValue value)
    {
        var data = new MutableDataContainer();
        data.SetValue(word, value);
        Save(Single, word, data);
    }

    public void RemoveSingle(string word) => Remove(Single, word);

    public void SetTag(string tag)
    {
        var (id, data) = DescribeTag(tag);
        Save(UserTags, id, data);
    }

    /// <param name="tag">A name, or a name, ":" and a value, which replaces the tag's earlier one.</param>
    public static (string Id, IDataContainer Data) DescribeTag(string tag)
    {
        var data = new MutableDataContainer();
        data.SetValue(UserTags, tag);
        int colon = tag.IndexOf(':');
        return (colon > 0 && colon < tag.Length - 1 ? tag[..colon] : tag, data);
    }

    /// <summary>Everything, in the order in which it came: its kind and its JSON.</summary>
    public List<(string Kind, string Data)> ReadAll() => database.Read(
        "SELECT kind, data FROM record WHERE account = $1 ORDER BY number", static row => (row.GetString(0), row.GetString(1)), account);

    /// <summary>The profile as the game gets it. Needs no turn.</summary>
    public static MutableDataContainer ToContainer(List<(string Kind, string Data)> all)
    {
        var profile = new MutableDataContainer();
        foreach (var things in all.GroupBy(static row => row.Kind, static row => Read(row.Data)))
        {
            if (things.Key == Single) AddAll(profile, things);
            else if (things.Key == UserTags) profile.SetValue(UserTags, things.Select(static tag => tag.GetStringValue(UserTags, "")).ToList());
            else if (things.Key == KeyValues) profile.SetValue(KeyValues, AddAll(new(), things));
            else profile.SetValue(things.Key, things.ToList<IMutableDataContainer>());
        }
        return profile;
    }

    static MutableDataContainer AddAll(MutableDataContainer target, IEnumerable<IDataContainer> sources)
    {
        foreach (var source in sources) target.SetAllValuesFrom(source);
        return target;
    }

    static MutableDataContainer Read(string json) => MutableDataContainer.JSONToMutableDataContainer(json)!;
}
