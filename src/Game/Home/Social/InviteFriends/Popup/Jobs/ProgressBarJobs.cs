namespace Oravine.Game.Home.Social.InviteFriends.Popup.Jobs;

/// <summary>The bar of a mission. Its fill can fade away from the track that lies below it.</summary>
public sealed class MissionBar : Element
{
    public MissionBar() : base("Mission bar")
    {
        Size = new(620, 72);
        (Fill, Words) = (new() { Inset = default }, new(default, "Progress") { Inset = default, Style = Lettering.Edged(46) });
        Content = [new ProgressBar { Inset = default }, Fill, Words];
    }

    public ProgressBar Fill { get; }

    public Label Words { get; }

    public void SetProgressBarText(int current, int maxValue) => Words.Text = $"{current}/{maxValue}";

    public static float Share(int value, int maxValue) => maxValue > 0 ? (float)value / maxValue : 1;
}

/// <summary>Sets the bar at once.</summary>
public sealed class ProgressBarInstantJob(MissionBar bar) : InviteFriendsPopupJob<ProgressBarData>
{
    public override void Dispose() => Tweens.Kill(bar.Fill);

    protected override Task Play(ProgressBarData data, CancellationToken token)
    {
        Tweens.Kill(bar.Fill);
        (bar.Fill.Alpha, bar.Fill.Value) = (1, MissionBar.Share(data.StartValue, data.MaxValue));
        bar.SetProgressBarText(data.StartValue, data.MaxValue);
        return Task.CompletedTask;
    }
}

/// <summary>Lets the bar grow while its number counts.</summary>
public sealed class ProgressBarAnimationJob(MissionBar bar) : InviteFriendsPopupJob<ProgressBarData>
{
    public override void Dispose()
    {
        Tweens.Kill(bar.Fill);
        Tweens.Kill(bar.Words);
    }

    protected override async Task Play(ProgressBarData data, CancellationToken token)
    {
        var seconds = Configurations.ProgressBarFillAnimDuration;
        bar.SetProgressBarText(data.StartValue, data.MaxValue);
        Beside(Tween.To((float)data.StartValue, data.EndValue, seconds, value => bar.SetProgressBarText((int)MathF.Ceiling(value), data.MaxValue)).Of(bar.Words), token);

        (bar.Fill.Alpha, bar.Fill.Value) = (1, MissionBar.Share(data.StartValue, data.MaxValue));
        await bar.Fill.ProgressTo(MissionBar.Share(data.EndValue, data.MaxValue), seconds).Finished(token);
        if (data.EndValue >= data.MaxValue && data.ShouldProgressBarFadeOutWhenMaxed)
            Beside(bar.Fill.FadeTo(0, Configurations.ProgressBarFadeOutDuration), token);
    }
}
