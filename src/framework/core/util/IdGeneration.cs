namespace Kestra.Vantrel.Util;

public static class IdGeneration
{
    /// <summary>Digits and upper-case letters, each as likely as any other.</summary>
    public static string GenerateRandomAlphaNumericId(int length) => string.Create(
        length, World.Current.Random, static (id, random) =>
        {
            foreach (ref char character in id) character = Bases.Base36Characters[random.Range(0, Bases.Base36Characters.Length)];
        });
}
