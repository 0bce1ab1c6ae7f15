using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Teams.CardAlbums.Views;

/// <summary>Celebrates a complete set or album, and shows its reward.</summary>
public sealed class AlbumCompletePopupView : PopupViewBase, IPopupDataInitializable<AlbumCompletePopupData>
{
    private readonly RewardsHolderView _rewardsHolder = RewardHolders.Row(220);
    private readonly AsyncImage _albumThemeImage = new("Theme") { Size = new(620) };
    private readonly SetComponentView _setComponent = new(isClickable: false);
    private readonly Headline _headline = new(Text.Of("CARDS_SET_COMPLETE"), textSize: 95) { Size = new(820, 170), Offset = new(0, 860) };
    private readonly Slot _trophy = new("Trophy") { Offset = new(0, 280) };

    public void Initialize(AlbumCompletePopupData data)
    {
        var isAlbum = data.Type == CompletionPopupType.AlbumCompleted;
        (_albumThemeImage.Active, _setComponent.Button.Active) = (isAlbum, !isAlbum);
        _rewardsHolder.SetRewards(data.Reward);
        if (isAlbum)
        {
            _headline.Text = Text.Of("CARDS_ALBUM_COMPLETE");
            _albumThemeImage.Load(data.AlbumThemeImage);
            SignalBus.Get<AlbumCompletedPopupDisplayedSignal>().Invoke();
        }
        else
        {
            _setComponent.Initialize(data.SetViewData!);
            SignalBus.Get<SetCompletedPopupDisplayedSignal>().Invoke(data.SetViewData!);
        }
    }

    protected override Task PopIn() => Task.WhenAll(_headline.PopIn().Finished(), _trophy.PopIn(0.45f).Finished());

    protected override Task PopOut() => ((Element)Owner).FadeTo(0, 0.15f).Unscaled().Finished();

    [Template("Albums/Complete")]
    private static SceneObject Build()
    {
        var view = new AlbumCompletePopupView();
        view._setComponent.Button.Scale = new(1.45f);
        view._trophy.Content = [view._albumThemeImage, view._setComponent.Button, Marks.Sparkle(-340, 220, 90), Marks.Sparkle(350, 300, 64), Marks.Sparkle(330, -200, 80)];
        return new Slot("Milestone")
        {
            Inset = default,
            Content =
            [
                new Dim(), new Celebration(lightHeight: 280), view._headline, view._trophy,
                AlbumParts.PrizeFrame(new(700, 330), view._rewardsHolder.Element).At(Side.Center, 0, -400),
                new BigButton(Text.Of("CARDS_CLAIM"), view.Close) { Name = "Claim reward", Offset = new(0, -780) }, new SeenFirst(), view,
            ],
        };
    }
}
