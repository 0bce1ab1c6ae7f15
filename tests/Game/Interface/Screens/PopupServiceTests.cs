/*
 * Checks how the pop-up service builds, stacks and closes pop-ups inside a running test game. Show
 * requests the parcel template and waits for its view, and Seen reads that view's text and canvas
 * order. The templates further down supply the objects. ParcelView takes a plain string as its
 * data, which serves both as the text to look for and as the switch that makes showing fail.
 */
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Tests.Interface.Screens;

public sealed class PopupServiceTests : IDisposable
{
    /// <summary>
    /// The key must match the Template attribute on Build, which makes the object.
    /// </summary>
    private static readonly AddressableAsset Parcel = new("tests/parcel");

    private readonly TestGame _game = new TestGame { Level = 2 }.Start();
    private readonly IPopupService _popups;

    public PopupServiceTests() => _popups = _game.Get<IPopupService>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Pop_ups_stand_above_each_other_and_count_anew_when_all_are_gone()
    {
        var first = Show("one");
        var second = Show("two");
        Assert.Equal([("one", 0), ("two", 1)], new[] { first, second }.Select(Seen));

        // A second tap on the closing button must not give another pop-up's place back.
        first.Close();
        first.Close();
        _game.Run(0.5);
        Assert.True(first.IsClosed && first.IsDestroyed);
        // The first is gone but the second still holds order 1, so the count goes on to 2 instead
        // of filling the gap at 0.
        Assert.Equal(2, Seen(Show("three")).Order);

        // Two and three are still open here. Closing them empties the stack, so the next pop-up
        // starts at 0 again.
        foreach (var open in Stage.FindAll<ParcelView>())
            _game.Finish(open.CloseAsync());
        Assert.Equal(0, Seen(Show("four")).Order);
    }

    [Fact]
    public void Nothing_is_shown_while_the_interface_does_not_stand()
    {
        _game.ExpectError("No container assigned");
        UIContainer.Instance!.Owner.DestroyNow();
        Assert.Null(_game.Finish(_popups.ShowAsync(Parcel, "too early")));
    }

    [Fact]
    public void What_cannot_be_shown_leaves_nothing_behind()
    {
        // Three requests fail in different ways: the view throws while showing, the template has
        // no view, and the token is cancelled beforehand. Errors are expected for the first two
        // and not for the third.
        _game.ExpectError("IOException: broken");
        _game.ExpectError("It is not a IPopupView");
        Assert.Null(_game.Finish(_popups.ShowAsync(Parcel, "broken")));
        Assert.Null(_game.Finish(_popups.ShowAsync(new AddressableAsset("tests/no-view"), "data")));
        Assert.Null(_game.Finish(_popups.ShowAsync(Parcel, "late", new CancellationToken(canceled: true))));
        _game.Step();
        Assert.Empty(_popups.PopupsContainer!.Children);
        Assert.Equal(0, Seen(Show("next")).Order);
    }

    [Fact]
    public void The_data_of_a_pop_up_choose_its_texts()
    {
        var flyer = (ParcelView)_game.Finish(_popups.ShowAsync(new AddressableAsset("tests/flyer"), Json.Read<Flyer>(
            """{"DynamicLocalizationList":[{"keyName":"title","localizationKey":"LEVEL_COMPLETED","localizationStringParameters":[7]},{"keyName":"title","localizationKey":"MENU"}]}""")!))!;
        // Two entries name title and the first wins, so 7 goes into the level text. No entry names
        // reason or extra: the one keeps its text, the other has alwaysEnabled set to false and is
        // switched off.
        Assert.Equal(["Level 7 complete", "As it was", "Hidden"], flyer.Owner.Children.OfType<Label>().Select(label => label.Shown));
        Assert.Equal([true, true, false], flyer.Owner.Children.OfType<Label>().Select(label => label.Active));
    }

    private ParcelView Show(string text) => (ParcelView)_game.Finish(_popups.ShowAsync(Parcel, text))!;

    private static (string Text, int Order) Seen(ParcelView view) => (view.Text, view.Get<Canvas>()!.Order);

    [Template("tests/parcel")]
    private static SceneObject Build() => new Slot("Parcel") { Inset = default, Content = [new Dim(), new Panel(), new ParcelView()] };

    [Template("tests/no-view")]
    private static SceneObject BuildWithoutView() => new Slot("Nothing");

    [Template("tests/flyer")]
    private static SceneObject BuildFlyer() => new Slot("Flyer")
    {
        Content =
        [
            new Label("") { Content = [new DynamicTextComponent("title")] }, new Label("As it was") { Content = [new DynamicTextComponent("reason")] },
            new Label("Hidden") { Content = [new DynamicTextComponent("extra", alwaysEnabled: false)] }, new DynamicTextComponentController(), new ParcelView(),
        ],
    };

    private sealed class Flyer : IDynamicTextPopupData
    {
        public List<DynamicLocalizationData>? DynamicLocalizationList { get; set; }
    }

    private sealed class ParcelView : PopupViewBase, IPopupDataInitializable<string>
    {
        public string Text { get; private set; } = "";

        public void Initialize(string data) => Text = data;

        /// <summary>
        /// Text must already be set when this runs, so "broken" fails here only if the service
        /// calls Initialize before ShowAsync.
        /// </summary>
        public override Task ShowAsync() => Text == "broken" ? throw new IOException("broken") : base.ShowAsync();
    }
}
