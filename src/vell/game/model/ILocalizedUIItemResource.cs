namespace Vell.Game.Model;

/// <summary>The text keys of something that screens show.</summary>
public interface ILocalizedUIItemResource
{
    string LocalizedNameID { get; }
    string LocalizedDescriptionID { get; }
    string LocalizedTitleID { get; }
}
