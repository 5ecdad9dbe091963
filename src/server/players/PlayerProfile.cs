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
    public int CountMost() => database.Read(
        "SELECT count(*) AS things FROM record WHERE account = $1 GROUP BY kind ORDER BY things DESC LIMIT 1", static row => row.GetInt32(0), account).FirstOrDefault();

    public DataValue? FindSingle(string word) => Find(Single, word)?.GetDataValue(word);

    public void SaveSingle(string word, DataValue value)
    {
        var data = new MutableDataContainer();
        data.SetValue(word, value);
        Save(Single, word, data);
    }

    public void RemoveSingle(string word) => Remove(Single, word);

    /// <summary>A name, or a name, ":" and a value, which replaces the tag's earlier one.</summary>
    public void SetTag(string tag)
    {
        var data = new MutableDataContainer();
        data.SetValue(UserTags, tag);
        int colon = tag.IndexOf(':');
        Save(UserTags, colon > 0 && colon < tag.Length - 1 ? tag[..colon] : tag, data);
    }

    /// <summary>Everything, in the order in which it came.</summary>
    public MutableDataContainer ToContainer()
    {
        var profile = new MutableDataContainer();
        var rows = database.Read(
            "SELECT kind, data FROM record WHERE account = $1 ORDER BY number", static row => (Kind: row.GetString(0), Data: Read(row.GetString(1))), account);
        foreach (var things in rows.GroupBy(static row => row.Kind, static row => row.Data))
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
