namespace Zephyrine.Tests;

public class SettingRowTests
{
    /// <summary>A setting without a row stays for ever as it began.</summary>
    [Fact]
    public void Each_setting_in_the_save_has_a_row_on_the_settings_page()
    {
        static bool IsSave(Type type) => type == typeof(GameProfileData);
        var stored = GameCode.FindUsed([GameCode.Store], except: IsSave);
        var read = GameCode.FindUsed([GameCode.Load], except: IsSave);
        string fixedForEver = string.Join(
            ' ',
            from field in typeof(GameProfileData).GetFields()
            // This value stays as the earlier edition has left it.
            where field.Name != nameof(GameProfileData.HasConnectedToFacebook)
            where field.FieldType.IsValueType && read.Contains(GameCode.IdOf(field)) && !stored.Contains(GameCode.IdOf(field))
            select field.Name
        );
        Assert.True(fixedForEver == "", $"Nobody can change these: give each a row in UGUISettingsScreen: {fixedForEver}");
    }
}
