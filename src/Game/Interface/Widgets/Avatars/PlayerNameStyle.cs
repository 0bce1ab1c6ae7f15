using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Interface.Widgets.Avatars;

/// <summary>Writes a player's name, in gold for those who have earned it. Each label needs one of its own.</summary>
public sealed class PlayerNameStyle
{
    private const string GoldenKey = "PlayerNameGold";

    /// <summary>Bright gold with a dark rim, readable on light and dark ground.</summary>
    private static readonly TextMaterial Golden = new()
    {
        Gradient = new(Color.Hex("#FFEE9E"), Color.Hex("#FFC22E")), Outline = 5, OutlineColor = Color.Hex("#7A4310"),
    };

    private Label? _text;
    private TextStyle _regularStyle = TextStyle.Default;
    private Color _regularColor;

    static PlayerNameStyle() => TextMaterial.Register(GoldenKey, Golden);

    public static bool IsGolden(bool isLocalPlayer, int frameIndex) => isLocalPlayer
        ? QiroApplication.RootContext?.TryResolve<IPlayerCredentialsService>() is { UseGoldenName: true }
        : IsGoldenFrame(frameIndex);

    /// <summary>The golden name comes with the pass frame and the premium frame.</summary>
    public static bool IsGoldenFrame(int frameIndex) => frameIndex is 1 or 2;

    /// <summary>Keeps a name from being read as markup.</summary>
    public static string EscapeName(string? name) =>
        (name ?? "").Replace("<", "<noparse><</noparse>").Replace("\\", "\\<noparse></noparse>");

    public void Apply(Label? text, bool isLocalPlayer, int frameIndex) => Apply(text, IsGolden(isLocalPlayer, frameIndex));

    public void Apply(Label? text, bool golden)
    {
        if (text == null)
            return;
        Capture(text);
        text.Style = golden ? _regularStyle with { Material = Golden, Gradient = null } : _regularStyle;
        text.Color = golden ? Color.White : _regularColor;
        text.RichText = false;
    }

    /// <summary>The name as a part of a longer text on the label.</summary>
    public string FormatInlineName(Label? text, string? playerName, bool golden)
    {
        var name = EscapeName(playerName);
        if (text == null)
            return name;
        Capture(text);
        (text.Style, text.Color, text.RichText) = (_regularStyle, _regularColor, true);
        return golden ? $"<material=\"{GoldenKey}\"><color=#FFFFFFFF>{name}</color></material>" : name;
    }

    // The label's own look, taken before it is painted for the first time.
    private void Capture(Label text)
    {
        if (text != _text)
            (_text, _regularStyle, _regularColor) = (text, text.Style, text.Color);
    }
}
