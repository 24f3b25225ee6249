namespace Zephyrine.Tests;

public class SettingTests
{
    /// <summary>A setting without a row stays for ever as it began.</summary>
    [Fact]
    public void What_the_save_decides_somebody_can_change()
    {
        static bool IsSave(Type type) => type == typeof(GameProfileData);
        var stored = GameCode.FindUsed([GameCode.Store], except: IsSave);
        var read = GameCode.FindUsed([GameCode.Load], except: IsSave);
        Assert.Equal(
            "",
            string.Join(
                ' ',
                from field in typeof(GameProfileData).GetFields()
                // This value stays as the earlier edition has left it.
                where field.Name != nameof(GameProfileData.HasConnectedToFacebook)
                where field.FieldType.IsValueType && read.Contains(GameCode.IdOf(field)) && !stored.Contains(GameCode.IdOf(field))
                select field.Name
            )
        );
    }
}
