namespace Kestra.Vantrel.Util;

public static class IdGeneration
{
    const int InstanceIdLength = 8;

    /// <summary>Draws ids that begin with the prefix until one is free.</summary>
    public static string GenerateInstanceId(string prefix, Func<string, bool> isTaken)
    {
        string id;
        do id = prefix + GenerateRandomAlphaNumericId(InstanceIdLength);
        while (isTaken(id));
        return id;
    }

    /// <summary>Digits and upper-case letters, each as likely as any other.</summary>
    public static string GenerateRandomAlphaNumericId(int length) => string.Create(
        length, World.Current.Random, static (id, random) =>
        {
            foreach (ref char character in id) character = Bases.Base36Characters[random.Range(0, Bases.Base36Characters.Length)];
        });
}
