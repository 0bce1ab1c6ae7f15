using Oravine.Game.Interface.Widgets;
using Oravine.Game.Teams.Service.Lives;

namespace Oravine.Game.Teams.Screens.Chat;

/// <summary>A button at the foot of the chat. One that can't be used now is pale and tells by a tap why, or how long it takes.</summary>
public sealed class TeamsFooterButton : Element
{
    private readonly SmallButton _button;
    private readonly Tone _tone;
    private readonly string _icon;
    private readonly Picture _loader = new("icons/loading", "Loading") { Size = new(96), Active = false, Content = [new LoadingCircle { PlaysOnEnable = true }] };

    public TeamsFooterButton(string name, string icon, Tone tone, Action onClick) : base(name)
    {
        (_tone, _icon) = (tone, icon);
        _button = new(" ", onClick, tone, icon) { Name = name, Inset = default };
        (_button.Icon.Size, _button.Icon.MinSize) = (new(124), new(112, 0));
        (MinSize, IsCompact) = (new(176, 172), false);
        Content = [_button, _loader];
    }

    /// <summary>For one that can't be used again for a while, so that a double click uses it once.</summary>
    public bool Spends { init => _button.Spends = value; }

    /// <summary>Whether there is only room for the sign.</summary>
    public bool IsCompact
    {
        get;
        set
        {
            field = value;
            (PreferredSize, Flexible) = (new(value ? 190 : 300, 172), new(value ? 0 : 1, 0));
            _button.Label.Active = !value;
        }
    }

    /// <param name="cooldown">The seconds until the button can be used; 0 when nothing but the caption is to be said.</param>
    public void Show(string caption, bool isReady, bool isLoading = false, long cooldown = 0)
    {
        (_loader.Active, _button.Face.Active) = (isLoading, !isLoading);
        _button.Tone = isReady ? _tone : Tone.Off;
        _button.Icon.Art = cooldown > 0 ? "icons/clock" : _icon;
        _button.Text = cooldown > 0 ? TeamsLivesService.FormatCooldownClock(cooldown) : InTwoLines(caption);
        _button.Label.Active = !IsCompact;
    }

    private static string InTwoLines(string caption) => caption.IndexOf(' ') is > 0 and var gap ? $"{caption[..gap]}\n{caption[(gap + 1)..]}" : caption;
}
