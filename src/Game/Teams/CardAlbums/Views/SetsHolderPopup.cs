using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Teams.CardAlbums.Tutorials;

namespace Oravine.Game.Teams.CardAlbums.Views;

/// <summary>The pop-up with the carousel of sets. A set that the player leaves counts as seen.</summary>
public sealed class SetsHolderPopup : PopupViewBase, IPopupDataInitializable<SetsHolderViewData>
{
    private readonly SetsHolderScrollerView _setsScroller = new();
    private readonly Label _pageNumber = new(name: "Page number") { Inset = default, Style = Lettering.Heavy(48) };
    private SetsHolderViewData _data = null!;

    public void Initialize(SetsHolderViewData data)
    {
        _data = data;
        _setsScroller.Initialize(data);
        AlbumTutorial.Mark(_setsScroller.MidPage);
        OnSetScreenChanged(data.CurrentSetPosition);
        _setsScroller.SetScreenChanged += OnSetScreenChanged;
        _setsScroller.SetScreenSnapped += MarkSetAsSeen;
        Subscriptions.Of(this)
            .On<CardsTutorialStepCompletedSignal>(() => _setsScroller.CanDrag = false)
            .On<CardsTutorialFinishedSignal>(() => _setsScroller.CanDrag = true);
        OnClosed += () =>
        {
            MarkSetAsSeen(data.CurrentSetPosition);
            _setsScroller.ReturnCards();
        };
        SignalBus.Get<SetFocusedSignal>().Invoke("album_page", SetAt(data.CurrentSetPosition));
    }

    protected override Task PopIn()
    {
        var root = (Element)Owner;
        root.Alpha = 0;
        root.FadeTo(1, 0.15f).Unscaled();
        return _setsScroller.MidPage.Panel.PopIn(0.3f).Finished();
    }

    protected override Task PopOut() => ((Element)Owner).FadeTo(0, 0.15f).Unscaled().Finished();

    private SetViewData SetAt(int position) => _data.Sets.First(set => set.Position == position);

    private void OnSetScreenChanged(int position) => (_data.CurrentSetPosition, _pageNumber.Text) = (position, $"{position}/{_data.Sets.Count}");

    private void MarkSetAsSeen(int position)
    {
        var set = SetAt(position);
        foreach (var card in set.CardsData.Values)
            card.IsNew.Value = false;
        set.NewCardsAmount.Value = 0;
    }

    [Template("Albums/Sets")]
    private static SceneObject Build()
    {
        var view = new SetsHolderPopup();
        var paging = new Row(44, "Paging")
        {
            Dock = Side.Bottom, Offset = new(0, 36),
            Content =
            [
                new SmallButton(default, view._setsScroller.ScrollLeft, icon: "icons/back") { Name = "Previous set", Size = new(116) },
                new Plate(Moulds.Well) { Size = new(284, 84), Content = [view._pageNumber] },
                new SmallButton(default, view._setsScroller.ScrollRight, icon: "icons/next") { Name = "Next set", Size = new(116) },
            ],
        };
        var ground = new Plate(new(Color.Hex("#6650BC"), Color.Hex("#33235F")), "Ground") { Inset = new(-8), Tappable = true };
        return new Slot("Sets") { Inset = default, Content = [ground, new Rays { Size = new(3600), Offset = new(0, 900) }, view._setsScroller, paging, view] };
    }
}
