using Oravine.Game.Base.Common.Flights;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Merge.View.Looks;
using Oravine.Game.Events.MergeGames.Views.Areas;

namespace Oravine.Game.Events.MergeGames.Looks;

/// <summary>The covers, the lock and the keys of hidden areas.</summary>
internal static class AreaLooks
{
    private const float KeySize = 84;

    private static readonly Color Far = Color.Hex("#B9A6E8");

    public static AreaTileCoverView Cover()
    {
        var tile = new Picture("merge/cover", "Cover") { Inset = default, Active = false };
        Scenario Show(Color color) => tile.Plays(_ => (tile.Active, tile.Color, tile.Alpha, tile.Scale) = (true, color, 1, Vector3.One));
        Scenario Hide() => tile.Plays(_ => tile.Active = false);

        var lift = tile.Plays(_ =>
        {
            tile.FadeTo(0, 0.35f).Ease(Ease.InQuad);
            return tile.ScaleTo(1.3f, 0.35f).Ease(Ease.OutCubic);
        });
        return tile.With(new AreaTileCoverView
        {
            DimmedIdleScenario = Show(Far), NextToUnlockIdleScenario = Show(Color.White), RevealedIdleScenario = Hide(), UncoverScenario = lift,
            BecomeNextToUnlockScenario = tile.Plays(_ => Tween.To(() => tile.Color, Color.White, 0.3f, color => tile.Color = color).Of(tile)),
        });
    }

    public static LockView Lock()
    {
        var place = new Slot("Area lock") { Size = new(190), Active = false };
        var sign = new Picture("icons/lock", "Sign") { Inset = new(18), KeepShape = true };
        var need = MergeBoardLook.RisingWords(Text.Of("MERGE_AREA_NEED"));
        var button = new Button("Lock", () => MergeBoardLook.Rise(need)) { Inset = new(12), Content = [new Plate(Moulds.Pill, "Plate") { Inset = default }, sign] };
        place.Content = [button, need];
        var appear = place.Plays(_ => place.Active = true);
        appear.Add(_ => place.PopIn());
        var unlock = place.Plays(_ => place.Jump(0.2f, 0.35f));
        unlock.Add(_ => place.PopOut(0.2f));
        unlock.Add(_ => place.Active = false);
        return place.With(new LockView
        {
            AppearScenario = appear, UnlockScenario = unlock, IdleDisappearScenario = place.Plays(_ => place.Active = false),
            IdleScenario = place.Plays(_ => (place.Active, place.Alpha, place.Scale) = (true, 1, Vector3.One)),
        });
    }

    /// <summary>Hangs on the order that opens the next area.</summary>
    public static ChainKeyView Key(ScrollArea ordersRow)
    {
        var picture = new Picture("icons/key", "Key") { Size = new(KeySize), KeepShape = true };
        var hook = new Slot("Key on an order") { Content = [picture] };
        var appear = hook.Plays(_ => picture.Active = true);
        appear.Add(_ => picture.PopIn());
        var hide = hook.Plays(_ => picture.Active = false);
        return hook.With(new ChainKeyView(picture, ordersRow)
        {
            Faded = hook, AppearScenario = appear, DisappearScenario = hide, IdleDisappearScenario = hide,
            IdleAppearScenario = hook.Plays(_ => (picture.Active, picture.Alpha, picture.Scale) = (true, 1, Vector3.One)),
        });
    }

    /// <summary>Carries the key to the lock.</summary>
    public static FlightKeyView FlyingKey()
    {
        var picture = new Picture("icons/key", "Key") { Size = new(KeySize * 1.5f), KeepShape = true };
        var mover = new GenericAToB();
        var key = new Slot("Flying key") { CatchesTaps = false, Active = false, Content = [picture, mover] };
        var start = key.Plays(_ => (key.Active, picture.Alpha, picture.Rotation) = (true, 1, Quaternion.Identity));
        start.Add(_ => picture.PopIn(0.3f));
        var unlock = key.Plays(_ => picture.TurnBy(new(0, 0, -90), 0.3f).Ease(Ease.InOutQuad));
        unlock.Add(_ => picture.FadeTo(0, 0.15f));
        var flight = new GenericAtoBConfig
        {
            MoveAnimationData = new() { Duration = 0.7f, Curve = Curve.EaseInOut() }, ScaleAnimationData = new() { Duration = 0.1f, Curve = Curve.EaseInOut() },
            MovementCurveOffset = new() { Enabled = true, MinPosition = new(40, 0), MaxPosition = new(220, 0), Distance = 1000 },
        };
        return key.With(new FlightKeyView(mover, flight) { StartScenario = start, UnlockScenario = unlock, DisabledScenario = key.Plays(_ => key.Active = false) });
    }
}
