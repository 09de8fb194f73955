namespace Q8206.Util;

/// <summary>Sets the volume of music and effects. If it is closed without the change button, both are as before.</summary>
public sealed class ChangeVolumeDialog : DialogBase
{
    readonly VolumePanel _volume;

    public ChangeVolumeDialog(float veil = .6f)
        : base(new HostCard(new(40, 350, 600, 800), ScriptLocalization.Common.Menu_SoundSetting, Host.Guide, ScriptLocalization.Common.ModelChange_19,
            motion: "Cheer_Front"), veil)
    {
        _volume = Card.Add(new VolumePanel { Position = new(32, 56) });
        var changeButton = Card.Add(new StampButton(ScreenWord.Shell.SaveVolume) { Name = "ChangeButton", Bounds = new(150, 320, 410, 414) });
        changeButton.SetClick(OnClickChangeButton);
        closeCallback = VolumePanel.RestoreVolume;
    }

    public void LoadVolume() => _volume.LoadVolume();
    public void SaveVolume() => _volume.SaveVolume();

    public void OnClickChangeButton()
    {
        SaveVolume();
        CloseDialog();
    }
}
