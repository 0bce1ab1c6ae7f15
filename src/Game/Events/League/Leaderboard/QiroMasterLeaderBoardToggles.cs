using Oravine.Game.Home.Social.Leaderboards;

namespace Oravine.Game.Events.League.Leaderboard;

/// <summary>The tabs above a leaderboard.</summary>
public sealed class QiroMasterLeaderBoardToggleGroupView : Plate
{
    private const float Height = 124;

    private readonly List<QiroMasterLeaderBoardToggleView> _toggleViews;

    /// <param name="combinePlayerRegions">One tab stands for the world and the country; a selector beside it picks one.</param>
    public QiroMasterLeaderBoardToggleGroupView(bool combinePlayerRegions) : base(Moulds.Well, "Tabs")
    {
        CombinePlayerRegions = combinePlayerRegions;
        _toggleViews = combinePlayerRegions
            ? [Make(LeaderboardToggleType.Global, "LEADERBOARD_PLAYERS"), Make(LeaderboardToggleType.Friends, "LEADERBOARD_FRIENDS"), Make(LeaderboardToggleType.Teams, "LEADERBOARD_TEAMS")]
            :
            [
                Make(LeaderboardToggleType.Global, "LEADERBOARD_WORLD"), Make(LeaderboardToggleType.Country, CountryLocalizationKey),
                Make(LeaderboardToggleType.Friends, "LEADERBOARD_FRIENDS"), Make(LeaderboardToggleType.Teams, "LEADERBOARD_TEAMS"),
            ];
        Size = new(1040, Height);
        Content = [new Row(8) { Content = [.. _toggleViews] }];
        var width = (1040 - 8 * (_toggleViews.Count + 1)) / _toggleViews.Count;
        _toggleViews.ForEach(toggle => toggle.Size = new(width, Height - 18));
    }

    public event Action<LeaderboardToggleType>? OnToggleChange;

    public static string CountryLocalizationKey => "QIRO_MASTERS_GENERAL_LEADERBOARD_COUNTRY";

    public bool CombinePlayerRegions { get; }

    public void ActivateToggle(LeaderboardToggleType active)
    {
        if (CombinePlayerRegions && active == LeaderboardToggleType.Country)
            active = LeaderboardToggleType.Global;
        _toggleViews.ForEach(toggle => toggle.SetToggleActive(active));
    }

    public void SetEgtTheme(bool egt) => _toggleViews.ForEach(toggle => toggle.SetEgtTheme(egt));

    /// <summary>Shows or hides a tab.</summary>
    public void SetActive(LeaderboardToggleType type, bool isActive) => _toggleViews.Find(toggle => toggle.ToggleType == type)!.Active = isActive;

    private QiroMasterLeaderBoardToggleView Make(LeaderboardToggleType type, string text) => new(type, Text.Of(text), OnToggleButtonDown);

    private void OnToggleButtonDown(LeaderboardToggleType type)
    {
        ActivateToggle(type);
        OnToggleChange?.Invoke(type);
    }
}

/// <summary>One tab. The chosen one is bright.</summary>
public sealed class QiroMasterLeaderBoardToggleView : Button
{
    private static readonly Mould Passive = new(Tone.Violet) { Radius = 44, Lip = 10 };
    private static readonly Mould Selected = new(Tone.Yellow) { Radius = 44, Lip = 12, Drop = 6, Blur = 8 };
    private static readonly Mould EgtActive = new(Tone.Pink) { Radius = 44, Lip = 12, Drop = 6, Blur = 8 };

    private readonly Plate _image = new(Passive) { Inset = default };
    private readonly Label _text;
    private bool _egtTheme;

    public QiroMasterLeaderBoardToggleView(LeaderboardToggleType toggleType, Text text, Action<LeaderboardToggleType> onToggleDown)
        : base($"Tab {toggleType}", () => onToggleDown(toggleType))
    {
        ToggleType = toggleType;
        _text = new(text) { Inset = new(14, 14, 0, 12) };
        Content = [_image, _text];
        ApplyTextStyle();
    }

    public LeaderboardToggleType ToggleType { get; }

    public bool IsSelected { get; private set; }

    public void SetToggleActive(LeaderboardToggleType activated)
    {
        IsSelected = activated == ToggleType;
        ApplyTextStyle();
    }

    public void SetEgtTheme(bool egt)
    {
        _egtTheme = egt;
        ApplyTextStyle();
    }

    private void ApplyTextStyle()
    {
        var tone = !IsSelected ? Tone.Violet : _egtTheme ? Tone.Pink : Tone.Yellow;
        _image.Mould = !IsSelected ? Passive : _egtTheme ? EgtActive : Selected;
        _text.Style = Lettering.On(tone, IsSelected ? 50 : 44);
    }
}

/// <summary>Chooses between the world and the player's country.</summary>
public sealed class TeamsButtonsComponentView : Row
{
    private static readonly Mould Chosen = new(Tone.Blue) { Radius = 36, Lip = 8 };
    private static readonly Mould Other = new(Palette.Plum, Palette.Deep) { Radius = 36, Lip = 8, LipColor = Palette.Night };

    private readonly Plate _world = new(Chosen) { Inset = default };
    private readonly Plate _country = new(Other) { Inset = default };

    public TeamsButtonsComponentView(Action onWorldClick, Action onCountryClick) : base(16, "Regions") => Content =
        [Make("World", "LEADERBOARD_WORLD", _world, onWorldClick), Make("Country", QiroMasterLeaderBoardToggleGroupView.CountryLocalizationKey, _country, onCountryClick)];

    public bool IsCountry { get; private set; }

    public void SelectRegion(bool isCountry)
    {
        IsCountry = isCountry;
        (_world.Mould, _country.Mould) = isCountry ? (Other, Chosen) : (Chosen, Other);
    }

    private static Button Make(string name, string text, Plate plate, Action onClick) => new(name, onClick)
    {
        Size = new(280, 82), Content = [plate, new Label(Text.Of(text)) { Inset = new(16, 16, 0, 8), Style = Lettering.Edged(40) }],
    };
}
