using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Localization;
using Oravine.Game.Base.Network;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Home.Lobby.Settings;

/// <summary>Shows the player's id, which support asks for. A tap copies it.</summary>
public sealed class PlayerIdDisplayer : Button
{
    private readonly Label _text = new() { Inset = default, Style = Lettering.OneLine(34), Color = Palette.Lilac };

    public PlayerIdDisplayer() : base("Player id")
    {
        (Size, Active) = (new(860, 60), false);
        Add(_text);
        Clicked += Copy;
    }

    public Engine.Graphics.Color Color { get => _text.Color; set => _text.Color = value; }

    private static string? UserId => ServiceLocator.Get<IUserInfo>() is { } user ? user.UserId ?? user.QiroId : null;

    public void Activate()
    {
        Active = !string.IsNullOrEmpty(UserId);
        _text.Text = Text.Plain(LocalizationUtil.Fill("PLAYER_ID_VALUE", ("VALUE", UserId ?? "")));
    }

    private void Copy()
    {
        Clipboard.Text = UserId ?? "";
        SignalBus.Get<WarningSignal>().Invoke(new("PLAYER_ID_COPIED"));
        this.PunchScale(new(0.05f), 0.3f, 4).Unscaled();
    }
}
