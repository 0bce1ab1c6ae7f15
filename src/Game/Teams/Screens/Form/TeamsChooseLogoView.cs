using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Teams.Screens.Popups;
using Oravine.Game.Teams.Screens.Rows;
using Oravine.Game.Teams.Screens.Texts;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Teams.Screens.Form;

/// <summary>All badges to choose from. A tap on one takes it, and a button the one that is chosen already.</summary>
public sealed class TeamsChooseLogoView : TeamsPopupView
{
    private readonly Grid _grid = new(TeamsLogoItemView.CardSize, new(24)) { Columns = 4 };
    private readonly TeamsViewPool<TeamsLogoItemView> _items;
    private TeamsBadgeIcons _badges = null!;
    private bool[] _available = [];
    private int _selected;

    private TeamsChooseLogoView() => _items = new(static () => new(), _grid, $"TeamsChooseLogo_{GetHashCode()}");

    /// <summary>The player has chosen a badge.</summary>
    public event Action<int>? Applied;

    /// <param name="available">For each badge, whether it may be chosen.</param>
    public void Configure(TeamsBadgeIcons badges, bool[] available, int selected)
    {
        (_badges, _available) = (badges, available);
        _items.Resize(badges.Count);
        foreach (var (index, item) in _items.Rows.Index())
            item.Configure(index, badges.GetSprite(index), CanSelect(index), SelectAndApply);
        ShowSelection(CanSelect(selected) ? selected : -1);
    }

    public void Apply() => SelectAndApply(_selected);

    protected override void OnDestroy() => _items.Dispose();

    private bool CanSelect(int index) => index >= 0 && index < _badges.Count && (index >= _available.Length || _available[index]);

    private void ShowSelection(int selected)
    {
        _selected = selected;
        foreach (var item in _items.Rows)
            item.ShowSelected(item.BadgeIndex == selected);
    }

    private void SelectAndApply(int index)
    {
        if (!CanSelect(index))
            return;
        ShowSelection(index);
        Applied?.Invoke(index);
        Close();
    }

    [Template(TeamsScreenPopupController.AssetFolder + "CreateTeamChooseLogo")]
    private static SceneObject Build()
    {
        var view = new TeamsChooseLogoView();
        return MessageLayout.Build(view, "Badges", TeamsText.Label("Choose a badge"), view.Close, view._grid, new BigButton(TeamsText.Label("Apply"), view.Apply) { Name = "Apply badge" });
    }
}

/// <summary>A badge among others.</summary>
public sealed class TeamsLogoItemView : Button
{
    public static readonly Vector2 CardSize = new(204, 220);

    private readonly Picture _badgeImage = new("icons/team", "Badge") { Size = new(150, 170), KeepShape = true, Offset = new(0, 6), Shadow = 6 };
    private readonly Plate _card = new(Moulds.OutlinedCard, "Card") { Inset = default };
    private Action<int>? _select;

    public TeamsLogoItemView() : base("Badge")
    {
        Size = CardSize;
        Clicked += () => _select?.Invoke(BadgeIndex);
        Content = [_card, _badgeImage];
    }

    public int BadgeIndex { get; private set; }

    public void Configure(int index, Sprite? sprite, bool isAvailable, Action<int> select)
    {
        (Name, BadgeIndex, _badgeImage.Sprite, _select, Interactable) = ($"Badge {index + 1}", index, sprite, select, isAvailable);
    }

    public void ShowSelected(bool selected) => _card.Mould = selected ? Moulds.ChosenCard : Moulds.OutlinedCard;
}
