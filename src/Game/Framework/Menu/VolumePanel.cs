namespace Q8206.Util;

/// <summary>
/// The two sliders for music and effects, 496 × 236. A change can be heard at once, but is stored only by <see cref="SaveVolume"/>.
/// </summary>
public sealed class VolumePanel : Node
{
    const float RowHeight = 118;

    readonly Label _bgmValueText, _seValueText;

    public Slider BgmSlider { get; }
    public Slider SeSlider { get; }

    public VolumePanel()
    {
        Size = new(496, 2 * RowHeight);
        (BgmSlider, _bgmValueText) = AddRow(0, "music", ScreenWord.Shell.Music);
        (SeSlider, _seValueText) = AddRow(RowHeight, "sound", ScreenWord.Shell.Effects);
        // A sample, so that the player can judge the volume of effects. Music is playing anyway.
        SeSlider.Released += static () => Director.I.Sound.PlaySe(SeDefine.ButtonOK);
    }

    (Slider, Label) AddRow(float top, string icon, string name)
    {
        this.Icon(icon, 0, top + 16, 52);
        this.Write(name, new SKRect(64, top + 14, 360, top + 70), new(29, FontWeight.Black) { Wraps = false });
        var value = this.Write("", new SKRect(360, top + 14, 488, top + 70), Lettering.Number with { Align = Align.Right });
        var slider = Add(new Ruler { Name = icon, Bounds = new(4, top + 64, 492, top + 120) });
        slider.ValueChanged += _ => UpdateValueText();
        return (slider, value);
    }

    public void LoadVolume()
    {
        BgmSlider.Value = DataStore.User.GetBgmVolume();
        SeSlider.Value = DataStore.User.GetSeVolume();
        UpdateValueText();
    }

    public void SaveVolume() => DataStore.Together(() =>
    {
        DataStore.User.SetBgmVolume(BgmSlider.Value);
        DataStore.User.SetSeVolume(SeSlider.Value);
    });

    /// <summary>Returns to the stored volumes.</summary>
    public static void RestoreVolume()
    {
        Director.I.Sound.SetBgmVolume(DataStore.User.GetBgmVolume());
        Director.I.Sound.SetSeVolume(DataStore.User.GetSeVolume());
    }

    void UpdateValueText()
    {
        Director.I.Sound.SetBgmVolume(BgmSlider.Value);
        Director.I.Sound.SetSeVolume(SeSlider.Value);
        Write(_bgmValueText, BgmSlider.Value);
        Write(_seValueText, SeSlider.Value);
    }

    static void Write(Label label, float value) => label.Text = (int)(value * 100) + ScriptLocalization.Common.Menu_Percent;
}
