using System.Diagnostics.CodeAnalysis;

namespace Oravine.Game.Home.Lobby.Settings;

/// <summary>The buttons of the settings that can carry a mark. <see cref="All"/> stands for all of them together.</summary>
public enum SettingsButton
{
    None = 0,
    All = 1,
    InvitePartner = 2,
}

/// <summary>A dot, or a number.</summary>
public enum NotificationMarkType
{
    General = 0,
    Number = 1,
}

public sealed record NotificationMarkData(SettingsButton Button, NotificationMarkType Type, int Value);

/// <summary>Knows which buttons of the settings have something new behind them.</summary>
public interface ISettingsNotification
{
    /// <summary>The button and its new mark, or none when it was taken away.</summary>
    event Action<SettingsButton, NotificationMarkData?>? OnNotificationMarkChanged;

    void SetNotificationMark(SettingsButton button, int value);

    void SetNotificationMark(SettingsButton button);

    void RemoveNotificationMark(SettingsButton button);

    bool IsAnyNotification();

    IReadOnlyList<NotificationMarkData> GetAllNotification();

    bool GetNotificationByType(SettingsButton button, [NotNullWhen(true)] out NotificationMarkData? data);
}

public sealed class SettingsNotification : ISettingsNotification
{
    private readonly Dictionary<SettingsButton, NotificationMarkData> _marks = [];

    public event Action<SettingsButton, NotificationMarkData?>? OnNotificationMarkChanged;

    public void SetNotificationMark(SettingsButton button, int value) => Set(new(button, NotificationMarkType.Number, value));

    public void SetNotificationMark(SettingsButton button) => Set(new(button, NotificationMarkType.General, 0));

    public void RemoveNotificationMark(SettingsButton button)
    {
        if (_marks.Remove(button))
            OnNotificationMarkChanged?.Invoke(button, null);
    }

    public bool IsAnyNotification() => _marks.Count > 0;

    public IReadOnlyList<NotificationMarkData> GetAllNotification() => [.. _marks.Values];

    public bool GetNotificationByType(SettingsButton button, [NotNullWhen(true)] out NotificationMarkData? data) =>
        _marks.TryGetValue(button, out data);

    private void Set(NotificationMarkData mark)
    {
        _marks[mark.Button] = mark;
        OnNotificationMarkChanged?.Invoke(mark.Button, mark);
    }
}
