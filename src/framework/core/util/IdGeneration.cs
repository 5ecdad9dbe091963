namespace Kestra.Vantrel.Util;

public static class IdGeneration
{
    const int InstanceIdLength = 8;

    /// <summary>Returns a random ID with the given prefix that isn't taken yet.</summary>
    public static string GenerateInstanceId(string prefix, Func<string, bool> isTaken)
    {
        string id;
        do id = prefix + GenerateRandomAlphaNumericId(InstanceIdLength);
        while (isTaken(id));
        return id;
    }

    /// <summary>Returns random digits and upper-case letters, all equally likely.</summary>
    public static string GenerateRandomAlphaNumericId(int length) => string.Create(
        length, World.Current.Random, static (id, random) =>
        {
            foreach (ref char character in id) character = Bases.Base36Characters[random.Range(0, Bases.Base36Characters.Length)];
        });
}
