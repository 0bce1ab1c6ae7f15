using System.Globalization;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Teams.Screens.Texts;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Teams.Screens.Form;

/// <summary>What the player chooses of a team: its badge, who may join, and from which level.</summary>
public sealed class TeamsFormView : Element
{
    private const int HighestLevel = 999_999_950;

    private readonly Picture _badgePreview = new("icons/team", "Badge") { Size = new(250, 284), KeepShape = true, Shadow = 10 };
    private readonly Label _type = new(name: "Team type") { Inset = new(16, 16, 0, 10), Style = Lettering.Heavy(44), Color = Palette.Plum };
    private TeamsBadgeIcons? _badgeIcons;
    private bool[] _availableBadges = [];
    private List<TeamType> _availableTypes = [TeamType.Open, TeamType.Closed];

    public TeamsFormView() : base("Choices")
    {
        (Size, MinSize) = (new(880, 376), new(880, 376));
        MinimumLevel = new(name: "Minimum level") { Size = new(180, 96), IsReadOnly = true, Style = Lettering.Heavy(46) };
        var choose = new Button("Choose badge", OpenBadgePicker) { Size = new(250, 284), Content = [_badgePreview] };
        var badge = new Column(14) { Content = [choose, new Row(24) { Content = [Arrow("Previous badge", -1, CycleBadge), Arrow("Next badge", 1, CycleBadge)] }] };
        var type = new Plate(Moulds.Card with { Radius = 36, Lip = 8, Drop = 0, Blur = 0 }, "Type") { Size = new(290, 96), MinSize = new(290, 96), Content = [_type] };
        var choices = new Column(12)
        {
            Content =
            [
                Caption("Join settings"),
                new Row(16) { Content = [Arrow("Previous type", -1, CycleType), type, Arrow("Next type", 1, CycleType)] },
                Caption("Minimum level"),
                new Row(16) { Content = [Step("Lower level", "-", -TeamsFormController.LevelStep), MinimumLevel, Step("Higher level", "+", TeamsFormController.LevelStep)] },
            ],
        };
        Add(new Row(60) { Inset = default, Content = [badge, choices] });
    }

    /// <summary>The player wants to see all badges.</summary>
    public event Action? LogoPickerRequested;

    public InputField MinimumLevel { get; }

    /// <summary>0 for an open team, 1 for a closed one.</summary>
    public int TypeIndex { get; private set; }

    public int BadgeIndex { get; private set; }

    /// <param name="availableBadges">Which badges the player may choose from the list.</param>
    public void Configure(TeamsBadgeIcons badges, TeamType type, int badgeIndex, bool[] availableBadges, IReadOnlyList<TeamType> availableTypes)
    {
        (_badgeIcons, _availableBadges) = (badges, availableBadges);
        if (availableTypes.Count > 0)
            _availableTypes = [.. availableTypes];
        ApplyBadge(Math.Clamp(badgeIndex, 0, Math.Max(0, badges.Count - 1)));
        SelectType(_availableTypes.Contains(type) ? type : _availableTypes[0]);
    }

    public void ConfigureLogoPicker(TeamsChooseLogoView picker)
    {
        picker.Configure(_badgeIcons!, _availableBadges, BadgeIndex);
        picker.Applied += ApplyBadge;
    }

    private static Label Caption(string text) => new(TeamsText.Label(text)) { Size = new(470, 50), Style = Lettering.Heavy(38), Color = Palette.Caption };

    private static SmallButton Arrow(string name, int step, Action<int> cycle)
    {
        var arrow = new SmallButton(default, () => cycle(step), Tone.Blue, "icons/next") { Name = name, Size = new(84) };
        arrow.Icon.EulerAngles = new(0, 0, step < 0 ? 180 : 0);
        return arrow;
    }

    private SmallButton Step(string name, string sign, int step) => new(sign, () => StepLevel(step), Tone.Blue) { Name = name, Size = new(84) };

    private void OpenBadgePicker()
    {
        if (_badgeIcons != null)
            LogoPickerRequested?.Invoke();
    }

    private void ApplyBadge(int index)
    {
        BadgeIndex = index;
        _badgePreview.Sprite = _badgeIcons?.GetSprite(index);
    }

    // The arrows go through all badges, also those that the list keeps back.
    private void CycleBadge(int step)
    {
        if (_badgeIcons is { Count: > 0 and var count })
            ApplyBadge((BadgeIndex + step + count) % count);
    }

    private void CycleType(int step)
    {
        var current = Math.Max(0, _availableTypes.IndexOf((TeamType)TypeIndex));
        SelectType(_availableTypes[(current + step + _availableTypes.Count) % _availableTypes.Count]);
    }

    private void SelectType(TeamType type)
    {
        TypeIndex = (int)type;
        _type.Text = TeamsText.Label(type == TeamType.Closed ? "Closed" : "Open");
    }

    private void StepLevel(int step)
    {
        _ = int.TryParse(MinimumLevel.Text, CultureInfo.InvariantCulture, out var current);
        var wanted = (int)Math.Clamp((long)current + step, 0, HighestLevel);
        wanted -= wanted % TeamsFormController.LevelStep;
        if (step > 0 && PlayerData.Progress + 1 < wanted)
            UIContainer.Instance!.WarningNotificationManager.WarnTeamsMessage(new(TeamsFloatingTextId.CreateRequiredLevel, wanted));
        else
            MinimumLevel.Text = $"{wanted}";
    }
}
