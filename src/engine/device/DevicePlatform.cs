namespace Vell.Engine;

/// <summary>What the program runs on; the editors are the authoring tools on each system.</summary>
public enum DevicePlatform
{
    Unknown,
    MacEditor,
    WindowsEditor,
    LinuxEditor,
    Mac,
    Windows,
    Linux,
    IPhone,
    Android,
    WebGL,
}
